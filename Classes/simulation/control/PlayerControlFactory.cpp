/*
 * Builds the control object for one player of a match from its type. Human and gold pig players
 * are told their side, while the two AI classes are constructed without one.
 */
#include "simulation/control/PlayerControlFactory.h"

#include "simulation/ai/TutorialAIControl.h"
#include "simulation/control/SmashModePlayerControl.h"
#include "simulation/control/TutorialPlayerControl.h"

RefPtr<PlayerControl> PlayerControlFactory::getPlayerControl(PlayerControlType type, StandSide side,
                                                             CharacterData* record, Match& match) {
    switch (type) {
        case PlayerControlType::Human: return new PlayerControl(side, record, match);
        case PlayerControlType::TutorialHuman: return new TutorialPlayerControl(side, record, match);
        case PlayerControlType::GoldPig: return new SmashModePlayerControl(side, record, match);
        case PlayerControlType::Computer:
        case PlayerControlType::SecondComputer: return new AIControl(record, match);
        case PlayerControlType::TutorialComputer: return new TutorialAIControl(record, match);
        // Each enumerator has a case, so only a number cast to the enum gets here, and the caller
        // has to check for null.
        default: return nullptr;
    }
}
