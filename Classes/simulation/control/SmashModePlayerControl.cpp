#include "simulation/control/SmashModePlayerControl.h"

#include "economy/equip/DressUp.h"
#include "simulation/control/Match.h"

SmashModePlayerControl::SmashModePlayerControl(StandSide side, CharacterData* record, Match& match)
    : PlayerControl(side, record, match) {
    endurance = maxEndurance = endless;
    DressUp::setRacketFile(avatar->getSkeleton(), "Hammer");
}

// The hammer has one use, whatever keys are pressed.
bool SmashModePlayerControl::setAction(ActControl action) {
    const bool isPlainStroke = action.type == ActType::ShortHit || action.type == ActType::LongHit;
    return !isPlainStroke && PlayerControl::setAction(action);
}

// One blow can meet both.
void SmashModePlayerControl::checkSmashHit(Vec2 playerPos) {
    const bool pig = checkSmashRect(match.getBirdiePosition(), playerPos);
    const bool bomb = checkSmashRect(match.getBombPosition(), playerPos);
    if (pig) match.hitPig();
    if (bomb) match.hitBomb();
    if (!pig && !bomb) match.playEffect("Hitair");
}
