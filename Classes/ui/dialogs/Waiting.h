#pragma once

#include "ui/base/BaseLayer.h"

// The turning shuttle over a darkened screen, which takes no touches meanwhile.
class Waiting : public BaseLayer {
public:
    static RefPtr<Waiting> create() { return make<Waiting>(); }
    bool init() override;
    void deleteSelf() { leave(); }
};

// The same until a video has started. It keeps the back key from everything else.
class WaitingVideo : public Waiting {
public:
    static RefPtr<WaitingVideo> create() { return make<WaitingVideo>(); }
    bool init() override;
};
