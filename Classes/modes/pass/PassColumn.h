#pragma once

#include "modes/pass/PassRewardNode.h"

// A level on the track of the pass: its number, the free reward, and the reward of the paid pass.
class PassColumn : public BaseNode {
public:
    static RefPtr<PassColumn> create(const LevelPassItem& level) { return make<PassColumn>(level); }
    using BaseNode::init;
    bool init(const LevelPassItem& level);

    void refresh(const LevelPass& pass);
    PassRewardNode& getReward(PassReward kind) const { return kind == PassReward::Free ? *free : *paid; }

private:
    int level = 0;
    RefPtr<PassRewardNode> free, paid;
};
