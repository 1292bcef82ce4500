/*
 * Maps actions, modes, languages and looks to fixed English names. Actions and modes without a
 * name give an empty text, while a look outside -1 to 2 gives "error". Hair and skin share
 * colourName() and differ just in their lists.
 */
#include "dormant/gameutils/SpareNames.h"

#include <cstdlib>

#include "core/MultiLanguageUtils.h"
#include "simulation/Global.h"
#include "simulation/control/ActType.h"

namespace {

std::string colourName(const char* const (&names)[3], int look) {
    // Drawn anew at each call, so whoever needs the same colour twice must keep the answer.
    if (look == -1) return names[std::rand() % 3];
    return look >= 0 && look < 3 ? names[look] : "error";
}

}  // namespace

std::string getActTyepString(ActType action) {
    // The names don't follow the enumerators, as with Land, which is "smashEnd", so they have to
    // be written out one by one.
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

std::string getModeString(GameMode mode) {
    switch (mode) {
        case GameMode::Training: return "tutorial";
        case GameMode::League: return "match";
        case GameMode::OnlineRoom: return "localNet";
        case GameMode::Tournament: return "tournament";
        default: return {};
    }
}

std::string getCurrentLanguageTypeString() {
    // The language type is the index, so the order here must be that of its values, which have to
    // lie within 0 to 8.
    constexpr const char* names[] = {"english", "chinese", "chineseHk", "french",   "german",
                                     "spanish", "korean",  "japanese",  "indonesia"};
    return names[int(MultiLanguageUtils::getCurrentLanguageType())];
}

std::string getHairColor(int look) { return colourName({"black", "orange", "yellow"}, look); }
std::string getSkinColor(int look) { return colourName({"black", "brown", "white"}, look); }
