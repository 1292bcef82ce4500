/*
 * Scripts the tutorial opponent from the lesson's current step, which decides where it serves
 * from, how high it serves and where it runs afterwards. startNewRound() only plans the serve; the
 * stroke's line and distance are worked out later, in setNormalHitLineType() and
 * normalHitActPreHanle(), from the step that holds then. The run's callback, arriveTooLate(),
 * moves the lesson on.
 */
#include "simulation/ai/TutorialAIControl.h"

#include <cmath>

#include "core/JsonConfig.h"
#include "simulation/control/Match.h"

TutorialAIControl::TutorialAIControl(CharacterData* record, Match& match) : AIControl(record, match) {
    endurance = maxEndurance = unlimitedEndurance;
}

// Without a lesson the step counts as Over, so the switches below take their default: serve from
// the present position, and don't run.
LessonStep TutorialAIControl::step() const {
    return match.settings.lesson ? match.settings.lesson->getStep() : LessonStep::Over;
}

// ---- The serve

void TutorialAIControl::startNewRound(StandSide server) {
    hitsInRally = 0;
    lastHitWasAnySmash = false;
    plan.servePending = true;
    // The rally's state above is reset whoever serves; only the serving side goes on to plan a
    // serve.
    if (server != side) return;

    const TutorialConfig& config = JsonConfig::m_tutorialConfig;
    const float smashPlace = courtCentre() + 300;
    switch (step()) {
        case LessonStep::HitShort: return serveFrom(courtCentre() + float(config.hitTutorialShort));
        case LessonStep::HitLong: return serveFrom(courtCentre() + float(config.hitTutorialLong));
        case LessonStep::Smash: return serveFrom(smashPlace);
        case LessonStep::WinPoint:
            // Here the opponent moves to its place instead of being put there at once, and the
            // serve is left to the callback.
            return setMoveTargetAndHitWithCallBack(smashPlace, &TutorialAIControl::AIMoveThanServe);
        default: return serveFrom(getPosition().x);
    }
}

void TutorialAIControl::serveFrom(float x) {
    placeAt(x);
    plannedSteps.pushFrameAct(60, &TutorialAIControl::serve);
}

bool TutorialAIControl::servesHigh() const { return step() == LessonStep::Smash || step() == LessonStep::WinPoint; }

void TutorialAIControl::setNormalHitLineType(ActType type) {
    AIControl::setNormalHitLineType(type);
    // The base class goes first, so that its choice of stroke can't replace the one made below for
    // a serve.
    if (!isServing()) return;
    stroke.line = servesHigh() ? l_lowHit2_easy : l_lowHit2_hard;
    stroke.zone = LowZone;
}

// Serves straight to the player, who needn't move. In a rally this opponent never hits the shuttle.
void TutorialAIControl::normalHitActPreHanle(ActType type) {
    if (match.rallyState != RallyState::Waiting) return;
    // The distance counts from the court's centre: a player standing 200 away from it, on either
    // side, gets a low serve of 200.
    normalHitAct(type, servesHigh() ? 350 : std::abs(match.getPlayer()->getPosition().x - courtCentre()));
}

// ---- Running after the player's shots

void TutorialAIControl::afterHit(PlayerControl& hitter, float landingX) { PlayerControl::afterHit(hitter, landingX); }

void TutorialAIControl::AIHitLogicStart() {
    const int shortPlace = JsonConfig::m_tutorialConfig.hitTutorialShort;
    const int longPlace = JsonConfig::m_tutorialConfig.hitTutorialLong;
    switch (step()) {
        // It has served from the short place and now runs 120 beyond the long one; HitLong is the
        // reverse, ending 130 nearer the net than the short place.
        case LessonStep::HitShort: return runTo(longPlace + 120);
        case LessonStep::HitLong: return runTo(shortPlace - 130);
        case LessonStep::Smash:
        case LessonStep::WinPoint: return runTo(shortPlace);
        default: return;
    }
}

void TutorialAIControl::runTo(int distanceFromNet) {
    setMoveTargetAndHitWithCallBack(courtCentre() + float(distanceFromNet), &TutorialAIControl::arriveTooLate);
}

void TutorialAIControl::arriveTooLate() {
    // The step is read before nextStep(), because the closing action belongs to the step that is
    // ending.
    const LessonStep now = step();
    pushNextAction(now == LessonStep::Smash      ? ActType::Stop
                   : now == LessonStep::WinPoint ? ActType::ShowLose
                                                 : ActType::ShortHit);
    if (match.settings.lesson) match.settings.lesson->nextStep();
}
