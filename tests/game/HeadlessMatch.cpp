/*
 * Plays badminton matches from code, so that tests can watch rallies with nobody at the controls.
 * The match takes hits and landings from its base class, records or scores them, and starts the
 * next rally at once. The scripted player reads the predicted flight on each step and answers by
 * pushing actions to its control. The match opener at the end works through global state that
 * outlives a single call.
 */
#include "tests/game/HeadlessMatch.h"

#include <cmath>
#include <cstdlib>

#include "core/JsonConfig.h"
#include "economy/GameDataBaseManager.h"
#include "engine/loop/Director.h"
#include "kit/Files.h"
#include "match/GameLayer.h"
#include "match/Opponents.h"
#include "simulation/Global.h"
#include "simulation/avatar/PlayerAnimate.h"
#include "ui/base/Loading.h"

namespace {

// Draws from 0 to 999: a probability of 0.25 accepts 0 to 249, 1 accepts every draw, and 0 none.
bool happensWith(float probability) { return float(std::rand() % 1000) < 1000 * probability; }

}  // namespace

bool HeadlessMatch::hitBirdie(PlayerControl& control, float distance, ActType act, HitLineType line) {
    const Vec2 feet = control.getPosition();
    const HitRectType zone = act == ActType::JumpSmash ? SmashZone : control.stroke.zone;
    // Judged before the base class handles the hit, so the record doesn't depend on what that call
    // changes.
    const bool inReach =
        rallyState == RallyState::Waiting || control.rectTransform(control.getHitRect(zone), feet).contains(birdie);
    if (!Match::hitBirdie(control, distance, act, line)) return false;
    hits.push_back({control.side, line, distance, inReach});
    return true;
}

void HeadlessMatch::playFlight(PlayerControl& receiver, const std::vector<TracePoint>& points) {
    setHitter(&receiver);
    rallyState = RallyState::InPlay;
    // Needs at least one point, because the shuttle is placed on the first.
    engine.traces[birdieId].points = points;
    traceIndex = 0;
    birdie = {points[0].x, points[0].y};
}

void HeadlessMatch::BeginContact(bool) {
    const bool isIn = std::abs(birdie.x - courtCentre()) < backLine;
    // A shuttle that lands in is lost by the side it lands on, and one that lands out is won by
    // that side. Right of the centre and out gives true == false, so the left side loses the
    // point.
    const bool leftWins = (birdie.x > courtCentre()) == isIn;
    ++(leftWins ? playerPoints : opponentPoints);
    ++rallies;
    PlayerControl* server = leftWins || !opponent ? player : opponent;
    player->afterSocred(server->side);
    if (opponent) opponent->afterSocred(server->side);
    startRoundWithPlayer(*server, 150);
}

void ScriptedPlayer::step() {
    const bool isHitter = match.getHitter() == &control;
    // The dice are rolled once per turn as hitter; rolling on each step would make a return almost
    // certain at low odds.
    if (isHitter && !wasHitter) {
        returns = happensWith(odds.returns);
        smashes = returns && happensWith(odds.smashes);
    }
    // Stored before the early returns, so a turn that begins while the player is busy isn't rolled
    // again.
    wasHitter = isHitter;

    if (control.isBusy()) return;
    const bool serves = match.rallyState == RallyState::Waiting;
    if (!isHitter || match.rallyState == RallyState::Landed) {
        return walkTo(courtCentre() - 300 * float(control.side));
    }
    if (serves) return control.pushNextAction(match.frameCount % 2 ? ActType::LongHit : ActType::ShortHit);
    if (smashes && trySmash()) return;

    // The first point at racket height that the player can reach in time.
    const auto& flight = match.getTracePoint();
    for (size_t i = match.getTraceIndex() + 6; i < flight.size() && !flight[i].contact; ++i) {
        const bool own = (courtCentre() - flight[i].x) * float(control.side) > 0;
        if (!own || flight[i].y > 400 || flight[i].y > flight[i - 1].y) continue;
        const float x = getStrikingX({flight[i].x, flight[i].y});
        const int framesLeft = int(i) - match.getTraceIndex() - 6;
        // With a speed of 5 and 9 frames left, positions less than or exactly 50 away are in time.
        if (std::abs(x - control.getPosition().x) > control.getSpeedL() * float(framesLeft + 1)) continue;
        if (returns && framesLeft <= 1) control.pushNextAction(i % 3 ? ActType::LongHit : ActType::ShortHit);
        return walkTo(x);
    }
}

// The nearest position from which the point is well within reach.
float ScriptedPlayer::getStrikingX(Vec2 point) const {
    const float x = control.getPosition().x;
    const Rect area = control.rectTransform(control.getHitRect(HighZone), {x, 0});
    // Shifts the player just enough to bring the point 20 inside the area. At x = 100 with an area
    // from 80 to 180, a point at 200 is clamped to 160, which gives 140. The area must be at least
    // 40 wide for the clamp to be valid.
    return x + point.x - std::clamp(point.x, area.left() + 20, area.right() - 20);
}

void ScriptedPlayer::walkTo(float x) {
    const float distance = x - control.getPosition().x;
    // Less than one step away counts as arrived; otherwise the player would step back and forth
    // over the target.
    const bool isThere = std::abs(distance) < control.getSpeedL();
    control.pushNextAction(isThere ? ActType::Stop : distance > 0 ? ActType::MoveRight : ActType::MoveLeft);
}

// The jump reaches its top 22 frames from now.
bool ScriptedPlayer::trySmash() {
    const size_t top = match.getTraceIndex() + 22;
    const auto& flight = match.getTracePoint();
    if (top >= flight.size()) return false;
    const Vec2 shuttle = {flight[top].x, flight[top].y};
    // Reach is tested from the present position, so the walk is stopped before the jump.
    if (!control.checkSmashRect(shuttle, control.getPosition())) return false;
    control.pushNextAction(ActType::Stop);
    control.pushNextAction(ActType::JumpSmash);
    return true;
}

RefPtr<CharacterData> makeCharacter(int hit, int endurance, float speed) {
    const RefPtr<CharacterData> character = make<CharacterData>();
    character->properties = {
        {PROPERTY_HIT, float(hit)}, {PROPERTY_ENDURANCE, float(endurance)}, {PROPERTY_SPEED, speed}};
    return character;
}

RefPtr<GameLayer> startMatch(GameMode mode) {
    GameDataBaseManager& data = *GameDataBaseManager::getInstance();
    if (!data.isOpen()) {
        data.openDataBaseWithFullPath(Files::fullPath("riruvudur.db"));
        JsonConfig::initParams();
        PlayerAnimate::initAnimationData();
    }
    Global& global = Global::In();
    // Player data is set up once and kept by later calls, while the mode and the opponent are set
    // anew each time.
    if (!global.playerCharacter) global.initPlayerData();
    global.gameMode = mode;
    setRandomOpponent();
    const RefPtr<GameLayer> match = GameLayer::create(prepareNextMatch());
    Director::In().replaceScene(createScene(match));
    return match;
}
