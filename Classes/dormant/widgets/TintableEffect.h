#pragma once

#include "dormant/widgets/NodeTools.h"
#include "ui/base/LoadEffect.h"

// An effect that can be tinted, and played from any frame of its scene file.
class TintableEffect : public LoadEffect {
public:
    static RefPtr<TintableEffect> create(const std::string& path) { return make<TintableEffect>(path); }

    void setEffectColor(Color3B colour) { setColorOfNode(*rootNode, colour); }

    using LoadEffect::playThenDelete;
    void playThenDelete(int startFrame, bool loop) {
        deleteInEnd(true);
        pendingFrames.clear();
        timeline->playFrom(startFrame, loop);
    }
};
