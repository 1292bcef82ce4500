#include "simulation/control/SmashModePlayerControl.h"

#include "economy/equip/DressUp.h"
#include "simulation/control/Match.h"

SmashModePlayerControl::SmashModePlayerControl(StandSide side, CharacterData* record, Match& match)
    : PlayerControl(side, record, match) {
    endurance = maxEndurance = unlimitedEndurance;
    DressUp::setRacketFile(avatar->getSkeleton(), "Hammer");
}

// The hammer can only smash: plain strokes are ignored.
bool SmashModePlayerControl::setAction(ActControl action) {
    const bool isPlainStroke = action.type == ActType::ShortHit || action.type == ActType::LongHit;
    return !isPlainStroke && PlayerControl::setAction(action);
}

// One smash can hit both the pig and the bomb.
void SmashModePlayerControl::checkSmashHit(Vec2 playerPos) {
    const bool pig = checkSmashRect(match.getBirdiePosition(), playerPos);
    const bool bomb = checkSmashRect(match.getBombPosition(), playerPos);
    if (pig) match.hitPig();
    if (bomb) match.hitBomb();
    if (!pig && !bomb) match.playEffect("Hitair");
}
