#pragma once

#include "simulation/control/PlayerControl.h"

enum class PlayerControlType : int { Human, Computer, TutorialHuman, GoldPig, TutorialComputer, SecondComputer };

// Makes the players of a match, by what it wants of them.
class PlayerControlFactory {
public:
    // Null for an unknown type.
    static RefPtr<PlayerControl> getPlayerControl(PlayerControlType type, StandSide side, CharacterData* record,
                                                  Match& match);
};
