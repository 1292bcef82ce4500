#pragma once

#include "progress/pass/PassRules.h"
#include "ui/base/BaseNode.h"

// A reward of the monthly pass, on the track and in the preview beside it.
class PassRewardNode : public BaseNode {
public:
    static RefPtr<PassRewardNode> create(const LevelPassItem& level, PassReward kind) {
        return make<PassRewardNode>(level, kind);
    }
    using BaseNode::init;
    bool init(const LevelPassItem& level, PassReward newKind);

    // The first claimable reward of each kind swings.
    void refresh(const LevelPass& pass);

private:
    int level = 0;
    PassReward kind{};
    bool swings = false;
};
