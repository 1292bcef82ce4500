/*
 * Runs an online match on this device: it feeds button presses and received frames to the lockstep
 * simulation and shows what comes out. After the introduction, update does this at each step in a
 * fixed order: receive, send the own input, simulate, show new events, draw. Events are found by
 * comparing their ticks with the last ones shown, so the simulation may go back without repeating
 * them. The match knows court sides, with the host on the left, while figures and scores put the
 * own player first. It ends in endVsGame, which settles once, or in leaveWithoutResult, which
 * settles nothing.
 */
#include "online/match/VsGameLayer.h"

#include <algorithm>

#include "NetSystem/NetModels/Settings.h"
#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/host/ADSdk.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "core/SoundControl.h"
#include "core/texts_generated.h"
#include "economy/league/League2021Layer.h"
#include "engine/loop/Director.h"
#include "engine/tree/Actions.h"
#include "kit/KeyValueStore.h"
#include "match/CourtView.h"
#include "match/GameModes.h"
#include "match/GameOverLayer.h"
#include "match/PlayGroundMgr.h"
#include "online/match/GameUIVs.h"
#include "simulation/avatar/BirdieNode.h"
#include "simulation/control/CharacterData.h"
#include "ui/base/Loading.h"
#include "ui/dialogs/SnsTipLayer.h"

namespace {

const Loading::Target onlineMatch(Loading::OnlineMatch, VsGameLayer::create);

constexpr float resultDelay = 2;
constexpr int second = Director::stepsPerSecond, silenceNotice = 2 * second, silenceTimeout = 30 * second;  // steps
constexpr size_t maxFramesForIntroduction = 36;  // received before the match opens

VSCmdCenter& center() { return *VSCmdCenter::getInstance(); }
void playEffect(const char* sound) { SoundControl::sharedCenter()->myPlayEffect(sound); }

// The highest league that these trophies open: the same on both devices.
int leagueOf(int64_t trophies) {
    // Climbs until the first league whose cups are not reached, or to the last league. Too few
    // trophies for league 1 give 0.
    int league = 0;
    while (league + 1 < int(leagueCount) && trophies >= League2021Layer::getRankLevelCup(league + 1)) ++league;
    return league;
}

}  // namespace

// ---- Building

VsPlayerRecord VsGameLayer::getPlayerRecord(const S2CRoomInfo& room, StandSide side) {
    const RefPtr<CharacterData> player = make<CharacterData>();
    for (const S2CRoles& role : room.roles) {
        // The creator of the room plays on the left: that side takes the role whose id matches,
        // and the right side the one whose id does not.
        if ((role.id == room.creator) == (side == LeftSide)) player->initVsPlayerData(role);
    }
    return {player->getPropertyInt(PROPERTY_HIT), player->getPropertyInt(PROPERTY_ENDURANCE),
            player->getPropertyInt(PROPERTY_SPEED), player->getRacketLook(),
            player->getSkills(leagueOf(player->role.ranking))};
}

// Both devices pass the records in court order, left then right, and not own player first;
// otherwise their simulations would differ.
VsGameLayer::VsGameLayer()
    : own(center().isHost() ? LeftSide : RightSide),
      view{own},
      match({int(center().getRoom().mode), int(center().getRoom().round)},
            getPlayerRecord(center().getRoom(), LeftSide), getPlayerRecord(center().getRoom(), RightSide)),
      lockstep(match, own) {}

VsGameLayer::~VsGameLayer() { ADSdk::getInstance()->setMultiTouchEnable(false); }

bool VsGameLayer::init() {
    if (!BaseLayer::init()) return false;
    ADSdk::getInstance()->setMultiTouchEnable(true);
    center().setListener(this);
    // The result is dropped on purpose: presses from before the match must not count.
    center().takeUnstampedInput();
    ADSdk::getInstance()->sendAdjustEvent(Settings::In().onlineMatchEvent);
    courtView = CourtView::create(PlayGroundMgr::getInGamePlayGroundCsbName(), false);
    addChild(courtView, 1);
    // The own player is added to the court last, yet he is figures[0] throughout.
    for (const StandSide side : {StandSide(-own), own}) {
        CharacterData& record = *(side == own ? Global::In().playerCharacter : Global::In().opponentCharacter);
        figures[side == own ? 0 : 1] = std::make_unique<VsFigure>(match.getPlayer(side), view, record, *courtView);
    }

    hud = GameUIVs::create(getGameMode(Global::In().gameMode).hud);
    hud->onAct = [this](ActType act) { press(act); };
    hud->onClaimWin = [this] { delayShowGameOver(true, true); };
    hud->setDrinks(store().getDataForKey(key::energyDrink));
    hud->bindPlayerState(&figures[0]->stateBar, &figures[1]->stateBar);
    addChild(hud, 2);
    // Places the figures and the shuttle for the introduction, during which update does not run
    // yet.
    showFrame();
    return true;
}

void VsGameLayer::onEnterTransitionDidFinish() {
    BaseLayer::onEnterTransitionDidFinish();
    // No introduction if the match is already running or over.
    const bool isOver = center().getRoom().status == S2CRoomInfo::Over;
    if (isOver || center().getCacheCmdLength() > maxFramesForIntroduction) return startGame();
    runAction(act::sequence({act::delay(0.2f), act::call([] { playEffect("startver1"); }), act::delay(1.5f),
                             act::call([this] { showSet(); }), act::delay(1.5f), act::call([this] { startGame(); })}));
}

void VsGameLayer::startGame() {
    hud->gameStart();
    applyHeldButtons();  // after a restart, the match still has those pressed that were held when the game ended
    scheduleUpdate();
    center().notifyMatchState();
}

// ---- The step

void VsGameLayer::update(float) {
    ++stepsWithoutFrame;
    // Frames are taken in even during a pause, because the lockstep must first simulate what came
    // before it.
    while (std::optional<S2CCmdData> frame = center().getCmdOfFirst()) {
        lockstep.addFrame(std::move(*frame));
        stepsWithoutFrame = 0;
    }
    // While the opponent is offline, pause after the last frame received: it may contain the last point.
    if (isPaused && lockstep.hasSimulatedAll()) {
        // Keeps the timeout of 30 seconds from running while the opponent is away.
        stepsWithoutFrame = 0;
        return;
    }
    // Leaves without a result, which only the server knows. It brings the player back as soon as he reconnects.
    if (stepsWithoutFrame > silenceTimeout && !result) return leaveWithoutResult(text::connectionIsLost);
    // In this order a stroke that is released now is still sent and passed to the lockstep in the
    // same step.
    playPendingStroke();
    runMyLocalCmd();
    const bool isSilent = stepsWithoutFrame > silenceNotice && !match.isOver();
    // Whole seconds that are left. The first number is 27, as the notice starts just after 2 of
    // the 30 seconds; 0 means that there is nothing to show.
    hud->showConnectionTimeout(isSilent ? (silenceTimeout - stepsWithoutFrame) / second : 0);
    lockstep.update();
    if (!lockstep.isCatchingUp()) showNewEvents();
    showFrame();
}

// Before the serve, a stroke waits until the player's figure has reached its place.
void VsGameLayer::press(ActType act) {
    const bool waits = ActControl(act).isHit() && match.rallyState == RallyState::Waiting;
    if (!waits) return center().pushCmd(act);
    // A later press replaces the one that waits.
    pendingStroke = act;
}

void VsGameLayer::playPendingStroke() {
    if (pendingStroke == ActType::Nothing || !figures[0]->isAt(lockstep.getOwnX())) return;
    // Cleared before the test: if the rally has begun in the meantime, the stroke is dropped
    // instead of being played late.
    const ActType act = std::exchange(pendingStroke, ActType::Nothing);
    if (match.rallyState == RallyState::Waiting) center().pushCmd(act);
}

void VsGameLayer::runMyLocalCmd() {
    // Each press goes to the own lockstep, and what that returns is sent along with it.
    // sendCmdOnce runs even in a step without input.
    for (const ActType act : center().takeUnstampedInput()) center().pushFrameCmd(act, lockstep.press(act));
    center().sendCmdOnce();
}

// Drops the input since the connection was lost or the match paused.
void VsGameLayer::resetInput() {
    // Must come first, because applyHeldButtons puts new input into the same queue.
    center().takeUnstampedInput();
    applyHeldButtons();
}

// The move buttons that are held now.
void VsGameLayer::applyHeldButtons() {
    // Stop ends a run whose button was released while input was being dropped; resumeWalking then
    // takes up a direction that is still held.
    center().pushCmd(ActType::Stop);
    hud->resumeWalking();
}

// ---- New events

void VsGameLayer::showNewEvents() {
    for (const StandSide side : {LeftSide, RightSide}) {
        const PlayerControlVs& player = match.getPlayer(side);
        // Index 1 is the own player here, unlike in figures.
        int& shown = shownExpressions[side == own];
        if (player.expressionTick > shown) hud->showExpression(side == own, player.expression);
        shown = std::max(shown, player.expressionTick);
    }
    // In chronological order: several events may be new after a pause.
    std::array events = {std::tuple{match.rallyStartTick, &shownRally, &VsGameLayer::showRally},
                         std::tuple{match.lastHit.tick, &shownStroke, &VsGameLayer::showStroke},
                         std::tuple{match.lastPoint.tick, &shownPoint, &VsGameLayer::showPoint}};
    // Stable, so that at equal ticks the order of the array holds: rally, stroke, point.
    std::ranges::stable_sort(events, {}, [](const auto& each) { return std::get<0>(each); });
    for (const auto& [tick, shown, show] : events) {
        // The shown tick does not go back: with 300 shown, an event at 280 after a rollback stays
        // silent and one at 320 is shown.
        if (tick > std::exchange(*shown, std::max(*shown, tick))) (this->*show)();
    }
    // showSet puts the score back to zero, so it must not run in the middle of a set, for instance
    // when a player returns to a running match.
    if (match.setNumber > shownSet && match.isNewSet()) showSet();
}

void VsGameLayer::showRally() {
    // The sets change on the display when the next rally begins and not at the point. After the
    // last point no rally follows, so showPoint does it there.
    hud->setSetsScore(ownFirst(match.getSets()));
    if (match.isNewSet()) playEffect("levelup2");  // both have their full endurance again
    const PlayerControlVs& server = match.getCurrentPlayer();
    // The server cannot smash; showStroke enables the button again after the serve.
    hud->setSmashEnabled(server.side != own);
    courtView->setBirdieLook(server.record.racket);
    // The countdown runs for either server, but its end sends a serve only for the own player; the
    // opponent's serve comes from his device. showStroke stops it when the serve is played
    // earlier.
    figureOf(server.side).startServeCount([isOwn = server.side == own] {
        if (isOwn) center().pushCmd(ActType::LongHit);
    });
}

void VsGameLayer::showStroke() {
    const VsMatchState::Stroke& hit = match.lastHit;
    // The new flight is shown from its first point even if the simulation is already further on;
    // showBirdie closes the gap.
    shownIndex = 0;
    for (const auto& figure : figures) figure->clearServeCount();
    hud->setSmashEnabled(true);

    const Trace& flight = *match.flight;
    const TracePoint& landing = flight.points[size_t(flight.contactIndex)];
    const ShownStroke stroke{.side = hit.side,
                             .act = hit.act,
                             .line = hit.stroke.line,
                             .quality = hit.stroke.quality,
                             .fault = hit.stroke.fault,
                             .skill = hit.skill,
                             .racket = match.getPlayer(hit.side).record.racket,
                             .at = view.toScreen(hit.from),
                             .landing = view.toScreen(Vec2{landing.x, landing.y})};
    courtView->showStroke(stroke);
    if (hit.skill == Skill::Multi) addTwoFakeLine(stroke);
    if (hit.fillsGauge && hit.side == own) courtView->showSkillBubble(stroke.at, {20, getContentSize().height - 50});
}

// Two decoys, which land elsewhere than the shuttle.
void VsGameLayer::addTwoFakeLine(const ShownStroke& stroke) {
    const VsMatchState::Stroke& hit = match.lastHit;
    std::array<std::vector<TracePoint>, 2> flights;
    std::ranges::transform(getDecoyDistances(float(hit.stroke.distance)), flights.begin(), [&](float decoyDistance) {
        std::vector<TracePoint> points =
            match.getFlight(hit.side, hit.from, int(decoyDistance), hit.stroke.line, 0.017f)->points;
        // points is a copy, so the match keeps its court coordinates. Heights are the same on the
        // court and on the screen.
        for (TracePoint& point : points) point.x = view.toScreen(Vec2{point.x, point.y}).x;
        return points;
    });
    courtView->showDecoys(stroke, std::move(flights));
}

void VsGameLayer::showPoint() {
    const VsMatchState::Point& point = match.lastPoint;
    const Score points = ownFirst(match.getPoints()), sets = ownFirst(match.getSets());
    const bool leftWins = point.winner == LeftSide;
    courtView->showLanding(view.toScreen(point.at), point.hard);
    courtView->showPoint(leftWins, point.endsSet || match.getPlayer(LeftSide).lastHitWasSmash);
    // Stays off until the next serve has been played.
    hud->setSmashEnabled(false);
    if (point.out) hud->outAnimation();
    hud->setScore(points);
    const Stake stake = getStake(points, sets, match.length);
    if (stake != Stake::Point) hud->pointsAnimation(points, stake);
    if (!point.endsMatch) return;

    hud->setSetsScore(sets);
    hud->gameOver();
    courtView->showCrowds(leftWins, true, true);
    const bool won = point.winner == own;
    // Settles now, while the display waits. When delayShowGameOver calls endVsGame again, result
    // is already set and nothing happens twice.
    endVsGame(won);
    after(resultDelay, [this, won] { delayShowGameOver(won, false); });
}

void VsGameLayer::showSet() {
    shownSet = match.setNumber;
    hud->setsAnimation(match.setNumber, ownFirst(match.getSets()), match.length);
    hud->setScore({0, 0});
}

// ---- The court

void VsGameLayer::showFrame() {
    const PlayerControlVs& opponent = match.getPlayer(StandSide(-own));
    // The own figure follows the place and the direction that the lockstep gives for the local
    // player; the opponent has just his simulated position and last move.
    figures[0]->update(match, lockstep.getOwnX(), lockstep.getHeldDirection());
    figures[1]->update(match, opponent.position.x, int(opponent.lastMove.type));
    showBirdie();
    courtView->step();
    courtView->showBestPoint(match.bestPoint ? std::optional(view.toScreen(*match.bestPoint)) : std::nullopt);
    const Vec2 body = {0, 70};
    hud->fadeCoveringParts({courtView->getBirdie().getPosition(), figures[0]->avatar->getPosition() + body,
                            figures[1]->avatar->getPosition() + body});
}

// After a stroke that became known late, the shuttle is shown faster until it has caught up with the simulation.
void VsGameLayer::showBirdie() {
    if (match.rallyState == RallyState::Waiting) {
        const PlayerControlVs& server = match.getCurrentPlayer();
        return courtView->showServe(*figureOf(server.side).avatar, server.isBusy(), view.toScreen(match.birdie));
    }
    const std::vector<TracePoint>& points = match.flight->points;
    const int behind = std::min(match.traceIndex, int(points.size()) - 1) - shownIndex;
    // A gap of 40 closes by 4 points in this step, 20 by 3, 10 by 2 and 3 by 1. A negative gap, as
    // after a rollback, is taken whole, so the shuttle goes back at once.
    shownIndex += std::min(behind, behind > 30 ? 4 : behind > 15 ? 3 : behind > 4 ? 2 : 1);
    const TracePoint& point = points[size_t(std::max(shownIndex, 0))];
    courtView->moveBirdie(view.toScreen(Vec2{point.x, point.y}), point.rotation * float(own));
}

// ---- The connection

void VsGameLayer::onLoginIn(bool success) {
    if (success) resetInput();
}

void VsGameLayer::onOppoOffLine(bool offLine) {
    if (result) return;
    hud->showConnectionTimeout(0);
    hud->oppoOffine(offLine);
    // The input is reset when a pause really ends; a repeated message that the opponent is online
    // changes nothing.
    if (std::exchange(isPaused, offLine) && !offLine) resetInput();
}

void VsGameLayer::onPingResult(int ms) { hud->setWifiState(ms); }

// ---- The end

// Each device reports the winner and settles the match by itself, and at once: the player may close the game during the
// final cheers.
void VsGameLayer::endVsGame(bool won) {
    // The first call decides the result, and a later one cannot change it or count the game again.
    if (result) return;
    const int winner = won ? NetDataCenter::getInstance()->getUserId() : 0;
    center().endGame(false, false, winner);
    // Ends the messages to this layer, so that the server's own end of the match does not arrive
    // on top of this one.
    center().clearListener();
    isPaused = false;
    hud->oppoOffine(false);
    KeyValueStore::set("dailyGameCnt", KeyValueStore::getInt("dailyGameCnt") + 1);

    result = GameOverLayer::create(won);
    result->setsPerMatch = int(center().getRoom().mode);
    result->settle("delayShowGameOverVs", [=, this] {
        if (center().markSettled(winner)) getGameMode(Global::In().gameMode).settle(won, *result);
    });
}

void VsGameLayer::onGameOver(bool won) {
    center().getRoom().winId == S2CRoomInfo::noWinner ? leaveWithoutResult(text::serverWasAway)
                                                      : delayShowGameOver(won, true);
}

void VsGameLayer::leaveWithoutResult(int textId) {
    // endVsGame is not called, so the match is neither settled nor counted here. Stopping update
    // also keeps the timeout from opening a second tip.
    unscheduleUpdate();
    center().isInGame = false;
    center().clearListener();
    hud->gameOver();
    hud->showConnectionTimeout(0);
    hud->oppoOffine(false);
    SnsTipLayer* const tip = openPopUp(SnsTipLayer::create());
    tip->SetTipStr(textId);
    tip->closeCallback = [] { getGameMode(Global::In().gameMode).leave(); };
}

void VsGameLayer::delayShowGameOver(bool won, bool early) {
    endVsGame(won);
    if (result->getParent()) return;
    // Cancels an introduction that is still running: its last action would call startGame and
    // start update again behind the result.
    if (early) stopAllActions();
    unscheduleUpdate();
    for (const auto& figure : figures) figure->clearServeCount();
    hud->gameOver();
    hud->showConnectionTimeout(0);
    playEffect(won ? "victoryver5" : "losemix");
    hud->showResult(result);
}
