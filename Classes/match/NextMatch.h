#pragma once

#include "core/Global.h"
#include "engine/base/Ref.h"

class GameLayer;

// Leads from one match to the next: who wins climbs, and meets stronger opponents on other courts.
class NextMatch {
public:
    // Each replaces the running scene: by the match, or first by a screen on which both players introduce themselves.
    static RefPtr<GameLayer> start(GameMode mode);
    static void introduce(GameMode mode);
    // The match between those who have been introduced.
    static RefPtr<GameLayer> play();
    // A league match has ended.
    static void remember(bool won);
};
