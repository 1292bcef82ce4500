#pragma once

#include "simulation/ai/AIStrategy.h"

// The nine styles of playing.

// Kind: lobs and soft drops.
class AIStrategyEasy : public AIStrategy {
    using AIStrategy::AIStrategy;
    AIShot chooseShot(const AIShot& last) const override;
    std::span<const Place> places() const override;
};

// A bit of everything, mostly from above.
class AIStrategyNormal : public AIStrategy {
    using AIStrategy::AIStrategy;
    AIShot chooseShot(const AIShot& last) const override;
    std::span<const Place> places() const override;
};

// Normal with better aim, and twice as many perfect hits.
class AIStrategyOriginal : public AIStrategy {
    using AIStrategy::AIStrategy;
    AIShot chooseShot(const AIShot& last) const override;
    std::span<const Place> places() const override;
};

// Returns everything, and waits for the other's mistake.
class AIStrategyEndurance : public AIStrategy {
    using AIStrategy::AIStrategy;
    AIShot chooseShot(const AIShot& last) const override;
    std::span<const Place> places() const override;
};

// For the first matches of a player: near him, and only a threat when he leads clearly.
class AIStrategyFirstGame : public AIStrategy {
    using AIStrategy::AIStrategy;
    AIShot chooseShot(const AIShot& last) const override;
    std::span<const Place> places() const override;
};

// Plays as well as the score demands.
class AIStrategyGrade : public AIStrategy {
    using AIStrategy::AIStrategy;
    AIShot chooseShot(const AIShot& last) const override;
    std::span<const Place> places() const override;
};

// Makes the opponent run: just out of his reach, then over his head.
class AIStrategyShortLong : public AIStrategy {
    using AIStrategy::AIStrategy;
    float getNextMoveTarget() const override;
    AIShot chooseShot(const AIShot& last) const override;
    std::span<const Place> places() const override { return {}; }
    float awayFromOpponent() const;
};

// Jumps at every chance.
class AIStrategySmash : public AIStrategy {
    using AIStrategy::AIStrategy;
    AIShot chooseShot(const AIShot& last) const override;
    std::span<const Place> places() const override;
};

// Always jumps, right behind the net. No opponent is called so; it is there to try smashes with.
class AIStrategyPvp : public AIStrategy {
    using AIStrategy::AIStrategy;
    AIShot chooseShot(const AIShot& last) const override;
    std::span<const Place> places() const override;
};
