#pragma once

#include "progress/pass/LevelsPass2021Layer.h"
#include "ui/base/BaseNode.h"

// The menu's tile for the monthly pass: level, progress to the next one, and a gift icon while a reward can be claimed.
class LevelPassBar {
public:
    explicit LevelPassBar(Node* tile) : tile(tile) {}
    // Updates the tile, and counts up the stars gained since the last time.
    void expRefreshFunc() const;
    // Fills in the widgets of a tile.
    static void show(Node* tile, int level, int stars);

private:
    void showReward(bool isClaimable) const;

    Node* tile;
};

// Replaces the tile while new stars are counted up, then removes itself.
class LevelPassGain : public BaseNode {
public:
    static RefPtr<LevelPassGain> create(const LevelPass& pass, const LevelsPass2021Layer::Gain& gain,
                                        bool isRewardClaimable) {
        return make<LevelPassGain>(pass, gain, isRewardClaimable);
    }
    using BaseNode::init;
    bool init(const LevelPass& pass, const LevelsPass2021Layer::Gain& gain, bool isRewardClaimable);

    std::function<void()> onFinished;

private:
    void countUp(int level, int from, int to);
    void onAnimationOver();

    LevelPass pass;
    bool showsLevelUp = false;  // after the stars have been counted up
};
