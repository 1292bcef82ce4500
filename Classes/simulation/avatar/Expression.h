#pragma once

#include "engine/figure/Skeleton.h"

enum class ExpressionType : int { Proud = 1, Anger, Cry, Despise, PickNose, Fabulous };

// The emotes that players send each other, each with a skeleton of its own.
class Expression {
public:
    // Null for an unknown emote.
    static RefPtr<Skeleton> createSkeleton(ExpressionType type);
    // Plays the emote in a loop.
    static void playAnimation(Skeleton* skeleton, ExpressionType type);
};
