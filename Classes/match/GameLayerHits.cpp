// The match on the screen from frame to frame, and what every stroke lets the player see, hear and feel.

#include <algorithm>

#include "engine/draw/DrawNode.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Actions.h"
#include "match/GameLayer.h"
#include "match/MatchEffects.h"
#include "match/hud/GameUI.h"
#include "simulation/avatar/BirdieNode.h"
#include "ui/base/LoadEffect.h"

// ---- The frame

void GameLayer::update(float) {
    // Queued strokes are discarded during a freeze, so a tap on a hint doesn't become a hit
    // afterwards.
    if (frozen) return acts.dropStrokes();
    // The simulation moves first, so everything below shows the positions of this frame.
    step();
    showBirdie();
    for (Flyer& ghost : ghosts) showPoint(ghost);
    if (pig) moveBomb();
    showBestPoint();
    setShadow();
}

void GameLayer::showBirdie() {
    // A bomb disappears on landing and stays hidden until the rally leaves the Landed state.
    const bool exploded = mode.bombs && rallyState == RallyState::Landed;
    birdieNode->setVisible(!exploded);
    if (opponent && rallyState == RallyState::Waiting) return showServe();
    birdieNode->setPosition(birdie);
    const auto& points = getTracePoint();
    // When the trace has run out, the shuttle keeps its last rotation.
    if (mainCursor < int(points.size())) birdieNode->setRotation(points[mainCursor].rotation);
}

// The server holds the shuttle in his free hand, and lets it go as soon as the racket comes.
void GameLayer::showServe() {
    const PlayerControl* const hitter = getHitter();
    const Skeleton* const figure = hitter ? hitter->avatar->getSkeleton() : nullptr;
    const Skeleton::Bone* const hand = figure ? figure->findBone("left_hand") : nullptr;
    // Without a hitter, a skeleton or the bone, the shuttle stays where it was last shown.
    if (!hand) return;
    // The offset is in the bone's own coordinates, so the shuttle turns with the hand as the arm
    // moves.
    const Vec2 held = figure->convertToWorldSpace(hand->toSkeleton * Vec2{30, 0});
    const Vec2 shown = birdieNode->getPosition();
    // Once the racket swings, the shuttle glides from the hand to its simulated place, covering
    // 35% of the remaining way per frame: a gap of 100 shrinks to 65, then to about 42. This
    // avoids a visible jump.
    birdieNode->setPosition(hitter->isBusy() ? shown + (birdie - shown) * 0.35f : held);
    birdieNode->setRotation(0);
}

void GameLayer::showPoint(Flyer& flyer) {
    // Trace 0 marks a decoy that hasn't flown yet.
    if (flyer.trace == 0) return;
    const auto& points = engine.traces.at(flyer.trace).points;
    // Advances one trace point per call. At the end the decoy rests on its last point, and the
    // cursor stays in range.
    if (flyer.cursor >= int(points.size())) return;
    const TracePoint& point = points[flyer.cursor++];
    flyer.node->setPosition({point.x, point.y});
    flyer.node->setRotation(point.rotation);
}

void GameLayer::showBestPoint() {
    for (Node* mark : {hitMarker.get(), hitLine.get()}) {
        // Without a best point the marks are hidden but keep their last position, which
        // hitBirdie() reads for its flash.
        mark->setVisible(bestHitPoint.has_value());
        if (bestHitPoint) mark->setPosition(*bestHitPoint);
    }
}

// A shadow shrinks as its player jumps.
void GameLayer::setShadow() {
    const auto follow = [](Node& shadow, Vec2 feet) {
        shadow.setPosition({feet.x, PlayerGround});
        // The shadow stays on the ground and shrinks with height: on the ground its scale is 1, at
        // 75 above it 0.6, and at 150 it is 0.2.
        shadow.setScale(1 - 0.8f * (feet.y - PlayerGround) / 150);
    };
    follow(*playerShadow, player->avatar->getPosition());
    if (opponent) follow(*opponentShadow, opponent->avatar->getPosition());
}

// ---- Strokes

bool GameLayer::hitBirdie(PlayerControl& control, float distance, ActType act, HitLineType line) {
    // Read before the stroke is carried out, so the flash appears at the mark the player aimed
    // for, whatever the stroke changes.
    const Vec2 marker = hitMarker->getPosition();
    // The effects below depend on the accepted stroke: its quality, its fault and the new trace. A
    // refused stroke leaves no sign on the screen.
    if (!Match::hitBirdie(control, distance, act, line)) return false;
    gameUI->setSmashEnabled(true);
    if (control.isGhostBirdie()) addTwoFakeLine(control, distance, line);
    if (control.stroke.quality == BallQuality::BestPoint) {
        const RefPtr<Sprite> flash = Sprite::create("GameUI/hit_light_effect.png");
        flash->setPosition(marker);
        flash->runAction(act::sequence({act::scaleTo(0.1f, 1), act::removeSelf()}));
        worldLayer->addChild(flash, 2);
    }

    dressBirdie(control);
    showTrail(control);
    hitSound(control, line);
    // A sped-up shuttle gets no word about its quality or fault.
    if (!control.isBirdieSpeedUp()) qualityHandle(control);
    showHitEffect(control, act);
    changeSkillProgress(control, act);
    drawTrace();
    return true;
}

void GameLayer::hitSound(const PlayerControl& hitter, HitLineType line) {
    const bool left = hitter.side == LeftSide;
    const bool smash = line == l_lowSmash || line == l_middleSmash || line == l_hightSmash;
    // The crowd cheers only for smashes from the left, the player's side. The request isn't
    // forced, so it gives way to a crowd that is already excited.
    if (smash && left) showCrowds(true, false, false);
    // A stroke that doesn't pass the net has one sound for both sides, so this check must come
    // before the choice by side.
    if (line == faultHitNotPass) return playEffect("HitL");
    if (!smash) return playEffect(left ? "HitM" : "HitR");
    // A low smash keeps the ordinary sound even with the power skill.
    playEffect(line != l_lowSmash && hitter.isPowerHitSmash() ? "Strong Smash" : "Smash");
}

// How good the stroke was, or why it goes into the net.
void GameLayer::qualityHandle(const PlayerControl& hitter) {
    // Both tables are indexed by the enum's value, so their rows must follow the order of
    // BallQuality and HitFault. A first field of 0 means that no word is shown.
    static constexpr MatchEffects::Word qualities[] = {
        {0}, {1006, {255, 246, 0}}, {906, {200, 0, 0}}, {385, {100, 246, 0}}};
    static constexpr MatchEffects::Word faults[] = {{0}, {907, {}, 30}, {435, {}, 30}};
    const PlayerControl::Stroke& stroke = hitter.stroke;
    // A fault takes precedence: a stroke that has one shows its reason and never its quality.
    const auto& word = stroke.fault == HitFault::None ? qualities[int(stroke.quality)] : faults[int(stroke.fault)];
    if (word.text) MatchEffects::showWord(*gameUI, word, besideBirdie());
}

// Lies 50 above the shuttle but no higher than 480, so that it stays in view: a shuttle at 450
// gives 480, not 500.
Vec2 GameLayer::besideBirdie() const { return {birdie.x, std::min(birdie.y + 50, 480.0f)}; }

// Two decoys fly to where the shuttle doesn't.
void GameLayer::addTwoFakeLine(const PlayerControl& hitter, float distance, HitLineType line) {
    // Short strokes get two longer decoys, middle ones a shorter and a longer, long ones two
    // shorter. A distance of 150 gives 400 and 600, one of 300 gives 50 and 480, and one of 450
    // gives 200 and 30. The limits apply where the sum would leave the court's useful range.
    const float wishes[3][2] = {{distance + 250, std::min(distance + 500, 600.0f)},
                                {std::max(distance - 250, 30.0f), std::min(distance + 180, 530.0f)},
                                {distance - 250, std::max(distance - 500, 30.0f)}};
    const int row = distance < 200 ? 0 : distance < 400 ? 1 : 2;
    for (int i = 0; i < 2; ++i) {
        Flyer& ghost = ghosts[i];
        // Starts the new flight at its first point; otherwise showPoint() would go on from where
        // the last one stopped.
        ghost.cursor = 0;
        float wish = wishes[row][i];
        const Vec2 impulse = getImpulseAndSetWorld(hitter.side, wish, line);
        engine.applyHit(ghost.trace, impulse, birdie, 0.017f);
        // A decoy may still be fading from the previous stroke. Stopping that and restoring full
        // opacity lets the new 1.5 s fade begin afresh.
        ghost.node->stopAllActions();
        ghost.node->setOpacity(255);
        ghost.node->runAction(act::fadeOut(1.5f));
    }
}

void GameLayer::dressBirdie(const PlayerControl& hitter) {
    // The first match wins, so in a bomb mode the racket doesn't change the shuttle's look.
    const BirdieType type = mode.bombs                 ? BirdieType::Bomb
                            : hitter.isUsePan()        ? BirdieType::Egg
                            : hitter.isUseFishRacket() ? BirdieType::Fish
                                                       : BirdieType::Normal;
    birdieNode->setBirdieType(type);
}

void GameLayer::showTrail(const PlayerControl& hitter) {
    const BallQuality quality = hitter.stroke.quality;
    // The order is the priority: the first true row decides. A perfect stroke that is also sped up
    // leaves a fire trail, and a racket's own trail shows only if nothing above it applies. The
    // last row is true, so the search always finds one and its result can be dereferenced.
    const std::pair<bool, TrailType> trails[] = {
        {mode.bombs, TrailType::Fire},
        {hitter.isGhostBirdie(), TrailType::Ghost},
        {quality == BallQuality::Drive, TrailType::Drive},
        {hitter.isBirdieSpeedUp(), TrailType::Fire},
        {quality == BallQuality::Perfect, TrailType::Perfect},
        {quality == BallQuality::BestPoint, TrailType::BestPoint},
        {hitter.isUseFishRacket(), TrailType::Shark},
        {hitter.isUse9900(), TrailType::Racket9900},
        {hitter.isUseViolin(), TrailType::Violin},
        {hitter.isUseUnicorn(), TrailType::Unicorn},
        {hitter.isUseLightsaber(), TrailType::Lightsaber},
        {true, TrailType::Plain},
    };
    birdieNode->setTrailType(std::ranges::find(trails, true, &std::pair<bool, TrailType>::first)->second);
}

void GameLayer::showHitEffect(const PlayerControl& hitter, ActType act) {
    const bool jumped = act == ActType::JumpSmash;
    // Lightning replaces the usual hit effect only for a jump smash with the power skill; other
    // jump smashes get the big one.
    if (jumped && hitter.isPowerHitSmash()) {
        createLightningEffect();
    } else {
        // Varies the look of ordinary hits. The number is drawn for a plain jump smash too, though
        // its effect doesn't depend on it.
        const char* hit = random.getRandOfEvent(0, true) >= 50 ? "Hit2" : "Hit1";
        MatchEffects::play(*worldLayer, "VFX_Hits.csb", jumped ? "BigSmash" : hit, birdie);
    }

    // Pairs a test on the hitter with the frames to play, so another racket needs just one more
    // row in the table.
    struct RacketHit {
        bool (PlayerControl::*uses)() const;
        MatchEffects::Frames frames;
    };
    static constexpr RacketHit rackets[] = {
        {&PlayerControl::isUseFishRacket, {"Shark/paiji_shui_%05d.png", 0, 8}},
        {&PlayerControl::isUse9900, {"RacketEffect/9900/9900_hit_%04d.png", 0, 19}},
        {&PlayerControl::isUseViolin, {"RacketEffect/Violin/music_hit_%04d.png", 0, 19}},
        {&PlayerControl::isUseUnicorn, {"RacketEffect/Unicorn/caihong_hit_%04d.png", 0, 20}},
        {&PlayerControl::isUseLightsaber, {"RacketEffect/Lightsaber/guangjian_hit_%04d.png", 0, 18}},
    };
    for (const RacketHit& racket : rackets) {
        // Comes on top of the hit effect above. Returning at the first match limits it to one
        // racket effect per stroke.
        if ((hitter.*racket.uses)()) return worldLayer->addChild(MatchEffects::create(racket.frames, birdie), 2);
    }
}

void GameLayer::createLightningEffect() {
    const Trace& trace = engine.traces.at(mainTrace);
    // Index 0 stands for a flight without contact; the lightning then strikes at the end of the
    // trace.
    const TracePoint& landing = trace.contactIndex ? trace.points[trace.contactIndex] : trace.points.back();
    MatchEffects::playLightning(*worldLayer, birdie, {landing.x, landing.y});
}

// A green bubble carries what the hitter gains to his gauge. Hits during a skill use it up.
void GameLayer::changeSkillProgress(PlayerControl& hitter, ActType act) {
    // While a skill is active, strokes take from the gauge and no bubble appears. Power strokes
    // are free except for the jump smash, which takes 100.
    if (!hitter.couldAddSkillProgress()) {
        const bool power = hitter.isPowerHitSmash();
        if (power && act == ActType::JumpSmash) return hitter.addSkillProgress(-100);
        if (!power && !hitter.isEnermyCostMoreEndurance()) hitter.addSkillProgress(-40);
        return;
    }
    const Size screen = getContentSize();
    const bool left = hitter.side == LeftSide;
    const RefPtr<LoadEffect> bubble = LoadEffect::create("GameUI/ANM_bubble_green.csb");
    bubble->setScale(0.7f);
    // The right side's bubble is created as well but hidden, because its action also delivers the
    // gain.
    bubble->setVisible(left);
    bubble->setPosition(besideBirdie());
    bubble->play("Reward");
    gameUI->addChild(bubble);
    // The hitter is held weakly, since he may be gone by the time the bubble arrives.
    const auto gain = [control = weak(&hitter)] {
        if (control) control->addSkillProgress(10);
    };
    const Vec2 gauge = {left ? 20 : screen.width - 20, screen.height - 50};
    // The gain comes when the bubble reaches the gauge, after 0.4 + 0.3 + 0.3 = 1 second, and only
    // then is the bubble removed.
    bubble->runAction(act::sequence({act::moveBy(0.4f, {0, 50}), act::delay(0.3f),
                                     act::easeSineIn(act::moveTo(0.3f, gauge)), act::call(gain), act::removeSelf()}));
}

// Beginners see the way of what comes to them: up, and the first steps down.
void GameLayer::drawTrace() {
    if (!helpLine) return;
    // Clears before checking the hitter, so the line disappears once the player has returned the
    // shuttle.
    helpLine->clear();
    const auto& points = getTracePoint();
    if (getHitter() != player || points.empty()) return;

    constexpr float gap = 15;
    constexpr int mostDescending = 10;
    Vec2 last = {points[0].x, points[0].y};
    int descending = 0;
    for (const TracePoint& point : points) {
        const Vec2 at = {point.x, point.y};
        // Several dots can fall between two trace points, or none: a straight stretch of 40 gives
        // dots at 15 and 30, and the last 10 carry over to the next point.
        while (at.distance(last) >= gap) {
            // The count covers the whole flight, and the eleventh level or falling dot ends the
            // line, so where the shuttle lands stays for the player to judge.
            if (at.y <= last.y && ++descending > mostDescending) return;
            last = last + (at - last) * (gap / at.distance(last));
            helpLine->drawDot(last, 3, {255, 255, 255, 77});
        }
    }
}
