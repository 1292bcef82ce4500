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
    servePending = true;
    if (server != side) return;

    const TutorialConfig& config = JsonConfig::m_tutorialConfig;
    const float smashPlace = courtCentre() + 300;
    switch (step()) {
        case HitShort: return serveFrom(courtCentre() + float(config.hitTutorialShort));
        case HitLong: return serveFrom(courtCentre() + float(config.hitTutorialLong));
        case Smash: return serveFrom(smashPlace);
        case WinPoint: return setMoveTargetAndHitWithCallBack(smashPlace, [this] { AIMoveThanServe(); });
        default: return serveFrom(getPosition().x);
    }
}

void TutorialAIControl::serveFrom(float x) {
    setPosition({x, getPosition().y});
    after(60, "AIServe", [this] { serve(); });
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
        case HitShort: return runAndThen(longPlace + 120, ActType::ShortHit);
        case HitLong: return runAndThen(shortPlace - 130, ActType::ShortHit);
        case Smash: return runAndThen(shortPlace, ActType::Stop);
        case WinPoint: return runAndThen(shortPlace, ActType::ShowLose);
        default: return;
    }
}

void TutorialAIControl::runAndThen(int placeFromNet, ActType act) {
    setMoveTargetAndHitWithCallBack(courtCentre() + float(placeFromNet), [this, act] {
        pushNextAction(act);
        if (match.settings.lesson) match.settings.lesson->nextStep();
    });
}
