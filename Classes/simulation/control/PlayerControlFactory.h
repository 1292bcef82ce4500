#pragma once

#include "simulation/control/PlayerControl.h"

enum class PlayerControlType : int { Human, Computer, TutorialHuman, GoldPig, TutorialComputer, SecondComputer };

// Creates the subclass of PlayerControl for each type of player.
class PlayerControlFactory {
public:
    // Null for an unknown type.
    static RefPtr<PlayerControl> getPlayerControl(PlayerControlType type, StandSide side, CharacterData* record,
                                                  Match& match);
};
