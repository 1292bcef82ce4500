#pragma once

#include "dormant/widgets/NodeTools.h"
#include "ui/base/LoadEffect.h"

// An effect that can be tinted, and played from any frame of its file.
class FreeEffect : public LoadEffect {
public:
    static RefPtr<FreeEffect> create(const std::string& path) { return make<FreeEffect>(path); }

    void setEffectColor(Color3B colour) { setColorOfNode(*rootNode, colour); }

    using LoadEffect::playThenDelete;
    void playThenDelete(int startFrame, bool loop) {
        deleteInEnd(true);
        pendingFrames.clear();
        timeline->playFrom(startFrame, loop);
    }
};
