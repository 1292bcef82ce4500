#pragma once

#include "ui/base/BaseLayer.h"

// The turning shuttle over a darkened screen, which takes no touches and no keys meanwhile.
class Waiting : public BaseLayer {
public:
    static RefPtr<Waiting> create() { return make<Waiting>(); }
    bool init() override;
    void deleteSelf() { leave(); }
    void keyBackCallBack() override {}
};

// The same until a video has started, over everything else.
class WaitingVideo : public Waiting {
public:
    static constexpr Height height = Height::Video;
    static RefPtr<WaitingVideo> create() { return make<WaitingVideo>(); }
};
