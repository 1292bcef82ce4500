#pragma once

#include "core/Global.h"
#include "engine/base/Ref.h"

class GameLayer;

// Leads from one match to the next: who wins climbs, and meets stronger opponents on other courts.
class NextMatch {
public:
    // Replaces the running scene.
    static RefPtr<GameLayer> start(GameMode mode);
    // A league match has ended.
    static void remember(bool won);
};
