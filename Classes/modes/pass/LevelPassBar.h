#pragma once

#include "progress/pass/LevelsPass2021Layer.h"
#include "ui/base/BaseNode.h"

// The level pass on the menu's tile: its level, the stars towards the next one, and a gift while a reward waits.
class LevelPassBar {
public:
    explicit LevelPassBar(Node* tile) : tile(tile) {}
    // Stars that came since the last time are counted up.
    void expRefreshFunc() const;
    // Into the widgets of any such tile.
    static void show(Node* tile, int level, int stars);

private:
    void showReward(bool waits) const;

    Node* tile;
};

// Stands in for the tile while new stars fly in, and goes when they have been counted.
class LevelPassGain : public BaseNode {
public:
    static RefPtr<LevelPassGain> create(const LevelPass& pass, const LevelsPass2021Layer::Gain& gain,
                                        bool rewardWaits) {
        return make<LevelPassGain>(pass, gain, rewardWaits);
    }
    using BaseNode::init;
    bool init(const LevelPass& pass, const LevelsPass2021Layer::Gain& gain, bool rewardWaits);

    std::function<void()> whenOver;

private:
    void count(int level, int from, int to);
    void celebrate();

    LevelPass pass;
    bool celebrates = false;  // a new level, still to come
};
