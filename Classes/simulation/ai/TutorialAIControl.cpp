#include "simulation/ai/TutorialAIControl.h"

#include <cmath>

#include "core/JsonConfig.h"
#include "simulation/control/Match.h"

namespace {

// What the player learns while this opponent plays.
enum Step { HitShort = 4, HitLong, Smash, WinPoint };

}  // namespace

TutorialAIControl::TutorialAIControl(CharacterData* record, Match& match) : AIControl(record, match) {
    endurance = maxEndurance = endless;
}

int TutorialAIControl::step() const { return match.settings.lesson ? match.settings.lesson->getStep() : WinPoint + 1; }

// ---- The serve

void TutorialAIControl::startNewRound(StandSide server) {
    hitsInRally = 0;
    lastHitWasSmash = false;
    plan.servePending = true;
    if (server != side) return;

    const TutorialConfig& config = JsonConfig::m_tutorialConfig;
    const float smashPlace = courtCentre() + 300;
    switch (step()) {
        case HitShort: return serveFrom(courtCentre() + float(config.hitTutorialShort));
        case HitLong: return serveFrom(courtCentre() + float(config.hitTutorialLong));
        case Smash: return serveFrom(smashPlace);
        case WinPoint: return setMoveTargetAndHitWithCallBack(smashPlace, &TutorialAIControl::AIMoveThanServe);
        default: return serveFrom(getPosition().x);
    }
}

void TutorialAIControl::serveFrom(float x) {
    setPosition({x, getPosition().y});
    thoughts.pushFrameAct(60, &TutorialAIControl::serve);
}

bool TutorialAIControl::servesHigh() const { return step() == Smash || step() == WinPoint; }

void TutorialAIControl::setNormalHitLineType(ActType type) {
    AIControl::setNormalHitLineType(type);
    if (!isServing()) return;
    stroke.line = servesHigh() ? l_lowHit2_easy : l_lowHit2_hard;
    stroke.zone = LowZone;
}

// Straight to the player, who needn't move. In a rally the racket never meets the shuttle.
void TutorialAIControl::normalHitActPreHanle(ActType type) {
    if (match.rallyState != RallyState::Waiting) return;
    normalHitAct(type, servesHigh() ? 350 : std::abs(match.getPlayer()->getPosition().x - courtCentre()));
}

// ---- Running after the player's shots

void TutorialAIControl::afterHit(PlayerControl& hitter, float landingX) { PlayerControl::afterHit(hitter, landingX); }

void TutorialAIControl::AIHitLogicStart() {
    const int shortPlace = JsonConfig::m_tutorialConfig.hitTutorialShort;
    const int longPlace = JsonConfig::m_tutorialConfig.hitTutorialLong;
    switch (step()) {
        case HitShort: return runTo(longPlace + 120);
        case HitLong: return runTo(shortPlace - 130);
        case Smash:
        case WinPoint: return runTo(shortPlace);
        default: return;
    }
}

void TutorialAIControl::runTo(int placeFromNet) {
    setMoveTargetAndHitWithCallBack(courtCentre() + float(placeFromNet), &TutorialAIControl::comeTooLate);
}

void TutorialAIControl::comeTooLate() {
    const int now = step();
    pushNextAction(now == Smash ? ActType::Stop : now == WinPoint ? ActType::ShowLose : ActType::ShortHit);
    if (match.settings.lesson) match.settings.lesson->nextStep();
}
