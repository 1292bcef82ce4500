#pragma once

#include "simulation/ai/AIStrategy.h"

// The playing styles of computer opponents.

// AIStrategyNormal with easier shots and fewer smashes.
class AIStrategyEasy : public AIStrategy {
    using AIStrategy::AIStrategy;
    AIShot chooseShot(const AIShot& last) const override;
    std::span<const Place> places() const override;
};

// A mix of shots, mostly overhead ones.
class AIStrategyNormal : public AIStrategy {
    using AIStrategy::AIStrategy;
    AIShot chooseShot(const AIShot& last) const override;
    std::span<const Place> places() const override;
};

// AIStrategyNormal with better aim, and more smashes and perfect hits.
class AIStrategyOriginal : public AIStrategy {
    using AIStrategy::AIStrategy;
    AIShot chooseShot(const AIShot& last) const override;
    std::span<const Place> places() const override;
};

// Waits for the opponent's mistake: smashes at most once a rally.
class AIStrategyEndurance : public AIStrategy {
    using AIStrategy::AIStrategy;
    AIShot chooseShot(const AIShot& last) const override;
    std::span<const Place> places() const override;
};

// For a player's first matches: aims near him, and smashes only when he leads clearly.
class AIStrategyFirstGame : public AIStrategy {
    using AIStrategy::AIStrategy;
    AIShot chooseShot(const AIShot& last) const override;
    std::span<const Place> places() const override;
};

// Adapts to the score: plays harder when behind, easier when ahead.
class AIStrategyGrade : public AIStrategy {
    using AIStrategy::AIStrategy;
    AIShot chooseShot(const AIShot& last) const override;
    std::span<const Place> places() const override;
};

// Makes the opponent run: short shots just out of his reach, long ones over his head.
class AIStrategyShortLong : public AIStrategy {
    using AIStrategy::AIStrategy;
    float getNextMoveTarget() const override;
    AIShot chooseShot(const AIShot& last) const override;
    std::span<const Place> places() const override { return {}; }
    float awayFromOpponent() const;
};

// Smashes often.
class AIStrategySmash : public AIStrategy {
    using AIStrategy::AIStrategy;
    AIShot chooseShot(const AIShot& last) const override;
    std::span<const Place> places() const override;
};

// Waits right behind the net and answers every shot with a smash. No opponent uses it.
class AIStrategyPvp : public AIStrategy {
    using AIStrategy::AIStrategy;
    AIShot chooseShot(const AIShot& last) const override;
    std::span<const Place> places() const override;
};
