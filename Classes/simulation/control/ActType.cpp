/*
 * Maps actions to fixed text names; those without a case, such as Nothing, ShowWin or Drink, give
 * an empty string, so callers must be prepared for one.
 */
#include "simulation/control/ActType.h"

std::string getActTyepString(ActType action) {
    switch (action) {
        case ActType::MoveLeft: return "moveLeft";
        case ActType::Stop: return "stand";
        case ActType::MoveRight: return "moveRight";
        case ActType::ShortHit: return "hitShort";
        case ActType::LongHit: return "hitLong";
        case ActType::JumpSmash: return "smash";
        case ActType::Land: return "smashEnd";
        case ActType::UseSkill: return "useSkill";
        case ActType::ShowOff: return "showOff";
        default: return {};
    }
}
