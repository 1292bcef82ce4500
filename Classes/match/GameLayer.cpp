/*
 * Builds the scene of a match, starts the first rally, and from then on simulates one step per
 * frame and copies the result to the court view and the HUD. Strokes pass through hitBirdie():
 * Match decides whether they count, and after that come the display, the skill gauge and the help
 * line. The HUD talks back through callbacks set in init(), which must run first because it
 * creates the view, HUD and players that the other methods rely on. Hints stop the match through
 * `frozen`, which update() checks before each step.
 */
#include "match/GameLayer.h"

#include <algorithm>

#include "NetSystem/host/ADSdk.h"
#include "core/KeyBackControl.h"
#include "core/SoundControl.h"
#include "engine/loop/Events.h"
#include "engine/loop/Input.h"
#include "engine/tree/Actions.h"
#include "engine/tree/DrawNode.h"
#include "kit/KeyValueStore.h"
#include "match/CourtView.h"
#include "match/hud/GameUI.h"
#include "match/tutorial/TutorialSystem.h"
#include "simulation/control/PlayerControlFactory.h"
#include "ui/base/LoadEffect.h"
#include "ui/base/MaskLayer.h"

namespace {

constexpr float startDistance = 350;  // from the net
constexpr int gainDelay = 59;         // frames until the gain of a stroke reaches the skill gauge

constexpr const char* helpLineKey = "isHelpLineModeOn";

// Goes through the whole subtree, so animations on nested nodes stop and resume too. Resuming is
// just as sweeping: a child that was paused on its own beforehand starts again as well.
void setPaused(Node& node, bool paused) {
    paused ? node.pause() : node.resume();
    for (const RefPtr<Node>& child : node.getChildren()) setPaused(*child, paused);
}

}  // namespace

RefPtr<GameLayer> GameLayer::create(const MatchSettings& settings) {
    // A mode with its own factory takes over before a GameLayer is constructed, so its result is
    // returned as it comes, without init() being called here.
    if (const auto special = getGameMode(settings.mode).createMatch) return special(settings);
    const RefPtr<GameLayer> match = new GameLayer(settings);
    return match->init() ? match : nullptr;
}

// `mode` is a reference, so the row that getGameMode() returns must outlive the match.
GameLayer::GameLayer(const MatchSettings& settings) : Match(settings), mode(getGameMode(settings.mode)) {}

// Multi-touch belongs to the shared ADSdk instance rather than to this layer, so what init()
// switched on has to be switched off here.
GameLayer::~GameLayer() { ADSdk::getInstance()->setMultiTouchEnable(false); }

// ---- Building

bool GameLayer::init() {
    if (!BaseLayer::init()) return false;
    ADSdk::getInstance()->setMultiTouchEnable(true);
    courtView = CourtView::create(settings.court, mode.bombs);
    if (mode.courtPicture) courtView->setBackground(mode.courtPicture());
    addChild(courtView, 1);
    // Needs courtView, which takes the avatars, and must precede bindPlayerState() below, which
    // takes the addresses of the players' state bars.
    createPlayers();

    gameUI = createUI();
    // A button only queues its action; the player's control takes it from there.
    gameUI->onAct = [this](ActType act) { player->pushNextAction(act); };
    gameUI->onHelpLine = [this] { setHelpLineMode(!isHelpLineOn()); };
    // Where quitting counts as a defeat, the match ends as lost and quit, with its result shown;
    // elsewhere the player goes straight back to the menu.
    gameUI->onQuit = [this] { mode.lostByQuitting ? delayShowGameOver(false, true) : returnToMenu(); };
    gameUI->setDrinks(settings.energyDrinks);
    gameUI->bindPlayerState(&player->stateBar, opponent ? &opponent->stateBar : nullptr);
    addChild(gameUI, 2);
    if (mode.hud.ping) {
        // The event's payload must point to an int, as it is cast without a check.
        Events::In().listen(
            "pingNum", [this](void* ms) { gameUI->setWifiState(*static_cast<int*>(ms)); }, this);
    }
    // In leagues above the mode's limit the line stays off and the stored choice is left
    // untouched. Otherwise that choice applies, and it is on until the player first changes it.
    if (settings.leagueLevel <= mode.maxHelpLineLeague) setHelpLineMode(KeyValueStore::getBool(helpLineKey, true));
    return true;
}

void GameLayer::createPlayers() {
    using Type = PlayerControlType;
    const auto make = PlayerControlFactory::getPlayerControl;
    const bool isTutorial = settings.lesson;
    setPlayers(
        make(isTutorial ? Type::TutorialHuman : Type::Human, LeftSide, Global::In().playerCharacter, *this),
        make(isTutorial ? Type::TutorialComputer : Type::Computer, RightSide, Global::In().opponentCharacter, *this));
    addPlayer(opponent);
    addPlayer(player);
}

void GameLayer::addPlayer(PlayerControl* control) {
    // The side's numeric value gives the direction from the net: a side of 1 stands at
    // courtCentre() - 350, one of -1 at courtCentre() + 350.
    control->setPosition({courtCentre() - float(control->side) * startDistance, playerGround});
    courtView->addPlayer(*control->avatar);
}

RefPtr<GameUI> GameLayer::createUI() {
    // Works on a copy, because the mode's row is constant and a lesson must only hide these parts
    // for itself.
    HudParts parts = mode.hud;
    if (settings.lesson) parts.drinks = parts.emotes = false;
    return GameUI::create(parts);
}

// ---- The start

void GameLayer::onEnterTransitionDidFinish() {
    BaseLayer::onEnterTransitionDidFinish();
    after(0.2f, [this] { beginMatch(); });
}

void GameLayer::beginMatch() {
    playEffect("startver1");
    // The set banner appears 1.5 s after this call and play starts at 3 s, so the banner has 1.5 s
    // to itself.
    runAction(act::sequence({act::delay(1.5f), act::call([this] { restartRoundTake(); }), act::delay(1.5f),
                             act::call([this] { startGame(); })}));
}

void GameLayer::startGame() {
    // Without an opponent no serve is prepared here; the HUD and the frame updates start all the
    // same.
    if (opponent) {
        player->pushNextAction(ActType::Stop);
        opponent->pushNextAction(ActType::Stop);
        roundStartInit(*player);
    }
    gameUI->gameStart();
    scheduleUpdate();
}

void GameLayer::roundStartInit(PlayerControl& server) {
    Match::roundStartInit(server);
    gameUI->resumeWalking();
    // The player stands on the left and can't smash his own serve. hitBirdie() enables the button
    // again with the first stroke that counts.
    gameUI->setSmashEnabled(server.side != LeftSide);
    courtView->setBirdieLook(server.getRacketLook());
}

void GameLayer::restartRoundTake() {
    gameUI->setsAnimation(setNumber, getSets(), settings.length);
    // Only the points start again; the sets won so far are kept.
    playerPoints = opponentPoints = 0;
    gameUI->setScore({0, 0});
}

// ---- The frame

bool GameLayer::canPlay() const { return !Input::In().isBarred(*this) && KeyBackControl::In().isOnTop(*this); }

void GameLayer::update(float) {
    // Strokes entered while the match stands still are thrown away, so that they don't go off all
    // at once when it continues.
    if (frozen || !canPlay()) return acts.dropStrokes();
    step();
    showFrame();
}

void GameLayer::showFrame() {
    showBirdie();
    courtView->step();
    courtView->showBestPoint(bestHitPoint);
    // Player positions are at the feet, so this offset moves the tested spot up to the body.
    const Vec2 body = {0, 70};
    gameUI->fadeCoveringParts({birdie, player->getPosition() + body, opponentOf(*player).getPosition() + body});
}

void GameLayer::showBirdie() {
    const PlayerControl* const hitter = getHitter();
    // Before the serve the shuttle follows the server's hand instead of its trace; isBusy() tells
    // that the racket is already swinging.
    if (opponent && hitter && rallyState == RallyState::Waiting) {
        return courtView->showServe(*hitter->avatar, hitter->isBusy(), birdie);
    }
    const auto& points = getTracePoint();
    // Past the end of the trace, or without one, the shuttle is shown unrotated.
    courtView->moveBirdie(birdie, traceIndex < int(points.size()) ? points[traceIndex].rotation : 0);
}

// ---- Strokes

bool GameLayer::hitBirdie(PlayerControl& control, float distance, ActType act, HitLineType line) {
    // Match must go first: the trace and control.stroke read below describe the new flight only
    // after it has accepted the stroke. On false nothing is shown and the gauge doesn't move.
    if (!Match::hitBirdie(control, distance, act, line)) return false;
    gameUI->setSmashEnabled(true);
    const Trace& flight = engine.traces.at(birdieId);
    // A contactIndex of 0 means that the flight has no contact, so its last point counts as the
    // landing.
    const TracePoint& landing = flight.contactIndex ? flight.points[flight.contactIndex] : flight.points.back();
    const ShownStroke stroke{.side = control.side,
                             .act = act,
                             .line = line,
                             .quality = control.stroke.quality,
                             .fault = control.stroke.fault,
                             .skill = control.activeSkill,
                             .racket = control.getRacketLook(),
                             .at = birdie,
                             .landing = {landing.x, landing.y}};
    courtView->showStroke(stroke);
    if (control.isGhostBirdie()) addTwoFakeLine(stroke, distance);
    changeSkillProgress(control, act);
    drawTrace();
    return true;
}

// Skill::Multi: shows two decoys that land elsewhere than the shuttle.
void GameLayer::addTwoFakeLine(const ShownStroke& stroke, float distance) {
    std::array<std::vector<TracePoint>, 2> flights;
    // Both flights start at the racket's contact point with the same line as the real stroke, so
    // they differ from it only in distance.
    std::ranges::transform(getDecoyDistances(distance), flights.begin(), [&](float decoyDistance) {
        const Vec2 impulse = getImpulseAndSetWorld(stroke.side, decoyDistance, stroke.line);
        return engine.tryHit(impulse, stroke.at, 0.017f).points;
    });
    courtView->showDecoys(stroke, std::move(flights));
}

// A stroke fills the skill gauge; while a skill is active, it drains the gauge.
void GameLayer::changeSkillProgress(PlayerControl& hitter, ActType act) {
    // During a skill, a power jump smash costs 100 and other power strokes nothing. Skills without
    // power cost 40 a stroke, thus 80 for two, except the one that wears out the opponent's
    // endurance, which is free.
    if (!hitter.couldAddSkillProgress()) {
        const bool power = hitter.isPowerHitSmash();
        if (power && act == ActType::JumpSmash) return hitter.addSkillProgress(-100);
        if (!power && !hitter.isEnermyCostMoreEndurance()) hitter.addSkillProgress(-40);
        return;
    }
    const bool left = hitter.side == LeftSide;
    // The gain waits so that it arrives with the bubble. Both sides gain, but only the left one
    // gets a bubble.
    frameActs.pushFrameAct(gainDelay, left ? &GameLayer::fillLeftGauge : &GameLayer::fillRightGauge);
    if (left) courtView->showSkillBubble(birdie, {20, getContentSize().height - 50});
}

// ---- The help line

void GameLayer::setHelpLineMode(bool on) {
    KeyValueStore::set(helpLineKey, on);
    gameUI->setTutorialModeBtnState(on);
    // Without this, switching on twice would leave the old dots on the court. The pointer is also
    // the state that isHelpLineOn() reports, so it must be null when the mode is off.
    if (helpLine) helpLine->removeFromParent();
    helpLine = on ? DrawNode::create() : nullptr;
    if (on) courtView->getField().addChild(helpLine, CourtView::Effects);
}

void GameLayer::clearTrace() {
    if (helpLine) helpLine->clear();
}

// Draws the shuttle's way up and the first dots of its way down.
void GameLayer::drawTrace() {
    // Clearing comes before the checks, so the old line also disappears when the player has
    // returned the shuttle and no new one is drawn.
    clearTrace();
    const auto& points = getTracePoint();
    if (!helpLine || getHitter() != player || points.empty()) return;

    constexpr float gap = 25;
    constexpr int maxDescending = 6;
    Vec2 last = {points[0].x, points[0].y};
    int descending = 0;
    for (const TracePoint& point : points) {
        const Vec2 at = {point.x, point.y};
        // Spaces the dots evenly, however far apart the trace points are. On a straight 60-pixel
        // stretch they fall at 25 and 50, and the remaining 10 pixels count towards the next dot.
        while (at.distance(last) >= gap) {
            // Level steps count as descending too. The seventh such dot isn't drawn but ends the
            // line.
            if (at.y <= last.y && ++descending > maxDescending) return;
            last = last + (at - last) * (gap / at.distance(last));
            // The larger dark dot goes first and forms a rim around the white one.
            helpLine->drawDot(last, 6, {27, 36, 64, 90});
            helpLine->drawDot(last, 4, {255, 255, 255, 230});
        }
    }
}

// ---- Reported by the players

void GameLayer::playEffect(const char* sound) { SoundControl::sharedCenter()->myPlayEffect(sound); }
void GameLayer::warning() { gameUI->warning(); }
void GameLayer::showEnduranceTips() { gameUI->showEnduranceTips(); }

// Pauses the match until the player taps the drinks.
bool GameLayer::showPropTips() {
    const bool shown = gameUI->showPropTips([this] { freeze(false); });
    // Freezes only if the hint is really open, since the hint's callback is what ends the freeze.
    if (shown) freeze(true);
    return shown;
}

// Darkens everything but the skill gauge and the player.
void GameLayer::teachSkill() {
    freeze(true);
    // Lifts the avatar out of the darkened scene; the callback must undo this before play goes on.
    MaskLayer::setNodeGlobalZorder(player->avatar.get(), true);
    // The callback may come after the scene has gone, hence ifAlive(). The lesson is recorded as
    // taught only when the hint is finished, not when it opens.
    TutorialSystem::maskSkillBtn(player->stateBar.getSkillPlace(), ifAlive(this, [this] {
                                     KeyValueStore::set("hasTeachSkill", true);
                                     MaskLayer::setNodeGlobalZorder(player->avatar.get(), false);
                                     freeze(false);
                                 }));
}

void GameLayer::freeze(bool on) {
    // The flag stops the simulation, while pausing the view stops the animations that run by
    // themselves. The HUD keeps running, apart from the announcement handled below.
    frozen = on;
    setPaused(*courtView, on);
    // The mask would darken the current announcement: hide it.
    if (LoadEffect* const announcement = gameUI->getAnnouncement()) {
        announcement->setVisible(!on);
        setPaused(*announcement, on);
    }
}
