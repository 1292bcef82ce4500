#pragma once

#include "engine/figure/Skeleton.h"

enum class ExpressionType : int { Proud = 1, Anger, Cry, Despise, PickNose, Fabulous };

// The emotes that players send each other: small figures of their own.
class Expression {
public:
    // Null for an unknown emote.
    static RefPtr<Skeleton> createSkeleton(ExpressionType type);
    // Over and over.
    static void playAnimation(Skeleton* skeleton, ExpressionType type);
};
