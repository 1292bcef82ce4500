#pragma once

#include "ui/base/BaseLayer.h"

// A spinner over the darkened screen; blocks touches and the back key.
class Waiting : public BaseLayer {
public:
    static RefPtr<Waiting> create() { return make<Waiting>(); }
    bool init() override;
    void deleteSelf() { leave(); }
    void keyBackCallBack() override {}
};

// The spinner over everything else until a video has started.
class WaitingVideo : public Waiting {
public:
    static constexpr ZOrder zOrder = ZOrder::Video;
    static RefPtr<WaitingVideo> create() { return make<WaitingVideo>(); }
};
