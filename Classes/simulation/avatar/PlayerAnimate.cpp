#include "simulation/avatar/PlayerAnimate.h"

void PlayerAnimate::displayAnimation(GameAnimationType type, bool) { currentType = type; }

void PlayerAnimate::setAniSpeed(float factor) {
    if (skeleton) skeleton->setTimeScale(factor);
}

void PlayerAnimate::addSkillEffect(Skill) {}

void PlayerAnimate::removeRacketEffect() {}

void PlayerAnimate::createSharkRacketEffect() {}

void PlayerAnimate::create9900Effect() {}

void PlayerAnimate::createViolinEffect() {}
