/*
 * Draws the court of a match and what happens on it, without deciding anything about the game. The
 * caller builds it with init() and addPlayer(), calls step() for shadows and decoys, and reports
 * serves, strokes, landings and points as they occur. Players, shuttles and marks hang in `field`,
 * where their z order lets the front of the net cover them. Floating texts and skill bubbles hang
 * in the view itself, so their positions are converted first. The decoys are created once and wait
 * off screen between uses.
 */
#include "match/CourtView.h"

#include <algorithm>
#include <cstdlib>

#include "core/SoundControl.h"
#include "core/texts_generated.h"
#include "engine/tree/Actions.h"
#include "engine/tree/Sprite.h"
#include "match/MatchEffects.h"
#include "simulation/avatar/BirdieNode.h"
#include "simulation/avatar/PlayerAnimate.h"
#include "simulation/control/Court.h"
#include "ui/base/LoadEffect.h"

namespace {

constexpr float groundDepth = -120;  // the court's picture reaches below the screen
constexpr float markY = 170;         // of marks on the ground
constexpr Vec2 offScreen = {-100, 0};
constexpr float newShuttleDistance = 60;  // pixels a step; a longer jump means a new shuttle

constexpr Vec2 bubbleOffset = {0, 62};  // keeps the bubble above the text about the stroke

// How a racket changes the shuttle, its trail and the effect of a hit.
struct RacketEffects {
    RacketLook racket;
    BirdieType birdie = BirdieType::Normal;
    TrailType trail = TrailType::Plain;
    // Stays empty for a racket without a hit effect of its own; showContact() tests its format.
    MatchEffects::Frames contact;
};
// Plain has to stay first: getRacketEffects() falls back to entry 0 for a racket that isn't
// listed.
constexpr RacketEffects rackets[] = {
    {RacketLook::Plain},
    {RacketLook::Fish, BirdieType::Fish, TrailType::Shark, {"Shark/paiji_shui_%05d.png", 0, 8}},
    {RacketLook::Pan, BirdieType::Egg},
    {RacketLook::Racket9900, BirdieType::Normal, TrailType::Racket9900, {"RacketEffect/9900/9900_hit_%04d.png", 0, 19}},
    {RacketLook::Violin, BirdieType::Normal, TrailType::Violin, {"RacketEffect/Violin/music_hit_%04d.png", 0, 19}},
    {RacketLook::Unicorn, BirdieType::Normal, TrailType::Unicorn, {"RacketEffect/Unicorn/caihong_hit_%04d.png", 0, 20}},
    {RacketLook::Lightsaber,
     BirdieType::Normal,
     TrailType::Lightsaber,
     {"RacketEffect/Lightsaber/guangjian_hit_%04d.png", 0, 18}},
};
const RacketEffects& getRacketEffects(RacketLook racket) {
    const auto special = std::ranges::find(rackets, racket, &RacketEffects::racket);
    return special == std::end(rackets) ? rackets[0] : *special;
}

bool isSmash(HitLineType line) { return line == l_lowSmash || line == l_middleSmash || line == l_hightSmash; }

void playEffect(const char* sound) { SoundControl::sharedCenter()->myPlayEffect(sound); }

// Only for looks, so it doesn't use the match's random numbers.
const char* pickRandom(const char* one, const char* other) { return std::rand() % 2 ? one : other; }

Vec2 getTextPosition(Vec2 birdie) {
    constexpr float fromEdge = 75;
    // Keeps the text 75 away from both sides and no higher than 440. With the court's centre at
    // 400, a shuttle at (20, 420) puts the text at (75, 440).
    return {std::clamp(birdie.x, fromEdge, 2 * courtCentre() - fromEdge), std::min(birdie.y + 50, 440.0f)};
}

}  // namespace

// Chooses distances for two decoys that lie more than 130 away from the real one. A short stroke
// gets two longer decoys, a medium one a shorter and a longer, a long one two shorter: 100 gives
// 350 and 600, 300 gives 50 and 480, 500 gives 250 and 30.
std::array<float, 2> getDecoyDistances(float distance) {
    if (distance < 200) return {distance + 250, std::min(distance + 500, 600.0f)};
    if (distance < 400) return {std::max(distance - 250, 30.0f), std::min(distance + 180, 530.0f)};
    return {distance - 250, std::max(distance - 500, 30.0f)};
}

// ---- Building

bool CourtView::init(const std::string& court, bool withBombs) {
    if (!Node::init()) return false;
    bombs = withBombs;
    const RefPtr<LoadEffect> ground = LoadEffect::create(court);
    ground->setPosition({courtCentre(), groundDepth});
    addChild(ground, 0);
    // Has to exist before the net, the shuttles and the marks are created, since all of them are
    // added to it.
    field = Node::create();
    addChild(field, 1);
    // The ground must be placed and attached by now, because the front of the net gets its
    // position from the court's place in the world.
    createNet(*BaseNode::find<Node>(ground, "bgPanel"));
    createCrowd(*ground);

    birdie = createBirdie();
    for (RefPtr<BirdieNode>& decoy : decoys) decoy = createBirdie();
    bestLine = Sprite::create("GameUI/hit_dotted_line.png");
    bestPoint = Sprite::create("GameUI/hit_point.png");
    for (Sprite* mark : {bestLine.get(), bestPoint.get()}) field->addChild(mark, NetFront);
    // Without a value, both marks start hidden.
    showBestPoint({});
    return true;
}

// The front of the net covers players and shuttles.
void CourtView::createNet(Node& court) {
    const float centre = court.getContentSize().width / 2;
    const auto add = [](Node& parent, const char* picture, Vec2 at, int z) {
        const RefPtr<Sprite> part = Sprite::create(std::string("GameUI/Images/") + picture);
        part->setPosition(at);
        parent.addChild(part, z);
    };
    add(court, "Net_Shadow.png", {centre + 3, 300}, 0);
    add(court, "Net_Back.png", {centre - 11, 423}, 0);
    add(court, "Net_MiddleNet.png", {centre, 421}, 0);
    // The world position is used directly as a position in `field`, which holds as long as `field`
    // and its parents are neither moved nor scaled at this moment. The other parts stay in the
    // court's picture, behind the players.
    add(*field, "Net_Front.png", court.convertToWorldSpace({centre + 10, 335}), NetFront);
}

void CourtView::createCrowd(Node& court) {
    Node* const stand = BaseNode::getNodeByName(&court, "crowd");
    // A court without this node leaves `crowd` null, which showCrowds() and calmCrowds() check
    // for.
    if (!stand) return;
    crowd = LoadEffect::createAnimate("BG_Crowds.csb");
    crowd->playLoop("Quiet_Loop");
    stand->addChild(crowd);
}

void CourtView::setBackground(const std::string& picture) {
    BaseNode::find<Sprite>(this, "GameBgSp")->setPicture(picture);
}

void CourtView::addPlayer(PlayerAnimate& figure) {
    const RefPtr<Sprite> shadow = Sprite::create("Shadow.png");
    field->addChild(shadow, Ground);
    field->addChild(&figure, Players);
    // Places the shadow at once, so it is right even before the first step().
    moveShadow(figure, *shadow);
    players.push_back({&figure, shadow});
}

RefPtr<BirdieNode> CourtView::createBirdie() {
    const RefPtr<BirdieNode> node = BirdieNode::create(field);
    node->setPosition(offScreen);
    field->addChild(node, Shuttles);
    return node;
}

// ---- Every frame

void CourtView::step() {
    for (const Player& player : players) moveShadow(*player.figure, *player.shadow);
    // Decoys follow flights of their own; the real shuttle moves when the caller uses moveBirdie()
    // or showServe().
    for (BirdieNode* decoy : {decoys[0].get(), decoys[1].get()}) decoy->advanceFlight();
}

// A shadow shrinks as its player jumps.
void CourtView::moveShadow(PlayerAnimate& figure, Node& shadow) const {
    const Vec2 feet = figure.getPosition();
    shadow.setVisible(figure.isVisible());
    shadow.setPosition({feet.x, playerGround});
    // On the ground the scale is 1; at 75 above it 1 - 0.8 * 75 / 150 = 0.6, and at 150 above it
    // 0.2.
    shadow.setScale(1 - 0.8f * (feet.y - playerGround) / 150);
}

void CourtView::moveBirdie(Vec2 at, float rotation) {
    birdie->setPosition(at);
    birdie->setRotation(rotation);
}

void CourtView::showServe(PlayerAnimate& server, bool swings, Vec2 servePlace) {
    // The landing of a bomb hides the shuttle, so the serve has to bring it back.
    birdie->setVisible(true);
    const Skeleton* const figure = server.getSkeleton();
    const Skeleton::Bone* const hand = figure ? figure->findBoneOfSlot("left_hand") : nullptr;
    // Without a skeleton or a hand to follow, the shuttle waits at the place of the serve.
    if (!hand) return moveBirdie(servePlace, 0);
    // A point 30 along the bone of the hand, taken from the skeleton's coordinates through the
    // world's into those of `field`.
    const Vec2 held = field->convertToNodeSpace(figure->convertToWorldSpace(hand->toSkeleton * Vec2{30, 0}));
    // Where the shuttle was shown before this call. A jump from there to the hand is how a new
    // shuttle is recognised, so this must be read before the shuttle moves.
    const Vec2 shown = birdie->getPosition();
    if (shown.distance(held) > newShuttleDistance && !swings) {  // a new shuttle fades in
        birdie->setOpacity(0);
        birdie->runAction(act::fadeIn(0.1f));
    }
    // During the swing the shuttle covers 35% of the remaining way at each call, so it slows down
    // as it nears the place of the serve: from 100 away it comes to 65, then to 42.25. Before the
    // swing it sticks to the hand.
    moveBirdie(swings ? shown + (servePlace - shown) * 0.35f : held, 0);
}

void CourtView::showBestPoint(std::optional<Vec2> at) {
    for (Node* mark : {bestLine.get(), bestPoint.get()}) {
        mark->setVisible(at.has_value());
        if (at) mark->setPosition(*at);
    }
}

// ---- Strokes

void CourtView::setBirdieLook(RacketLook racket) {
    birdie->setBirdieType(bombs ? BirdieType::Bomb : getRacketEffects(racket).birdie);
}

void CourtView::showStroke(const ShownStroke& stroke) {
    if (stroke.quality == BallQuality::BestPoint) flashBestPoint();
    setBirdieLook(stroke.racket);
    showTrail(stroke);
    playSound(stroke);
    showQuality(stroke);
    showContact(stroke);
}

void CourtView::flashBestPoint() {
    const RefPtr<Sprite> flash = Sprite::create("GameUI/hit_light_effect.png");
    // Hiding the mark leaves its position set, so the flash finds the right place even if the mark
    // is already hidden.
    flash->setPosition(bestPoint->getPosition());
    flash->runAction(act::sequence({act::scaleTo(0.1f, 1), act::removeSelf()}));
    field->addChild(flash, Effects);
}

void CourtView::playSound(const ShownStroke& stroke) {
    const bool left = stroke.side == LeftSide, smash = isSmash(stroke.line);
    // Smashes from the left side alone stir the crowd. The call isn't forced, so a reaction in
    // progress goes on undisturbed.
    if (smash && left) showCrowds(true, false, false);
    if (stroke.line == faultHitNotPass) return playEffect("HitL");
    if (!smash) return playEffect(left ? "HitM" : "HitR");
    // A low smash keeps the plain sound even with the skill StrongSmash.
    playEffect(stroke.line != l_lowSmash && stroke.skill == Skill::StrongSmash ? "Strong Smash" : "Smash");
}

// Shows the quality of a stroke, or why it failed.
void CourtView::showQuality(const ShownStroke& stroke) {
    // The values of the enums are the indexes here, so the order has to match BallQuality, and
    // HitFault below. Entry 0 has no text and shows nothing.
    static constexpr MatchEffects::FloatingText qualities[] = {
        {0}, {text::perfect, {255, 246, 0}}, {text::closeOne, {255, 168, 60}}, {text::precision, {126, 255, 60}}};
    static constexpr MatchEffects::FloatingText faults[] = {{0}, {text::exhausted}, {text::smashMissed}};
    if (stroke.skill == Skill::Technic) return;
    // A fault takes precedence: the quality is named just for a stroke without one.
    const auto& label = stroke.fault == HitFault::None ? qualities[int(stroke.quality)] : faults[int(stroke.fault)];
    // The text is a child of the view while the stroke's place is given in `field`, hence the way
    // through world coordinates.
    if (label.text)
        MatchEffects::showFloatingText(*this, label,
                                       convertToNodeSpace(field->convertToWorldSpace(getTextPosition(stroke.at))));
}

// The first trail that applies wins.
void CourtView::showTrail(const ShownStroke& stroke) {
    // The last entry applies to every stroke, so the search below finds a trail in any case. The
    // order is the priority: a stroke with the skill Technic and the quality Drive gets the Drive
    // trail, and with bombs each stroke burns.
    const std::pair<bool, TrailType> trails[] = {
        {bombs, TrailType::Fire},
        {stroke.skill == Skill::Multi, TrailType::Ghost},
        {stroke.quality == BallQuality::Drive, TrailType::Drive},
        {stroke.skill == Skill::Technic, TrailType::Fire},
        {stroke.quality == BallQuality::Perfect, TrailType::Perfect},
        {stroke.quality == BallQuality::BestPoint, TrailType::BestPoint},
        {true, getRacketEffects(stroke.racket).trail},
    };
    birdie->setTrailType(std::ranges::find(trails, true, &std::pair<bool, TrailType>::first)->second);
}

void CourtView::showContact(const ShownStroke& stroke) {
    const bool jumped = stroke.act == ActType::JumpSmash;
    // Lightning takes the place of the usual hit effect, and needs the landing as its second
    // point. The effect of the racket is added in both cases.
    if (jumped && stroke.skill == Skill::StrongSmash) {
        MatchEffects::playLightning(*field, stroke.at, stroke.landing);
    } else {
        MatchEffects::play(*field, "VFX_Hits.csb", jumped ? "BigSmash" : pickRandom("Hit1", "Hit2"), stroke.at);
    }
    const MatchEffects::Frames& contact = getRacketEffects(stroke.racket).contact;
    if (contact.format) field->addChild(MatchEffects::create(contact, stroke.at), Effects);
}

void CourtView::showDecoys(const ShownStroke& stroke, std::array<std::vector<TracePoint>, 2> flights) {
    for (size_t i = 0; i < decoys.size(); ++i) {
        BirdieNode& decoy = *decoys[i];
        decoy.setPosition(stroke.at);
        decoy.setBirdieType(bombs ? BirdieType::Bomb : getRacketEffects(stroke.racket).birdie);
        decoy.setTrailType(TrailType::Ghost);
        // Takes over the points of the flight instead of copying them, so `flights` isn't used
        // again for this decoy.
        decoy.startFlight(std::move(flights[i]));
        // The decoy may still be fading from an earlier stroke. Left running, that action would
        // end the new flight halfway and move the decoy off screen.
        decoy.stopAllActions();
        // An interrupted fade leaves the decoy partly transparent.
        decoy.setOpacity(255);
        decoy.runAction(act::sequence({act::fadeOut(1.5f), act::callWithNode([](Node& node) {
                                           // The cast holds because this action is run by decoys
                                           // alone. Taking the node as an argument avoids
                                           // capturing a local reference that is gone by the time
                                           // the fade ends.
                                           auto& birdie = static_cast<BirdieNode&>(node);
                                           // An empty flight leaves step() nothing to advance, and
                                           // the decoy waits off screen for its next use.
                                           birdie.startFlight({});
                                           birdie.setTrailType(TrailType::None);
                                           birdie.setPosition(offScreen);
                                       })}));
    }
}

void CourtView::showSkillBubble(Vec2 from, Vec2 gauge) {
    const RefPtr<LoadEffect> bubble = LoadEffect::create("GameUI/ANM_bubble_green.csb");
    bubble->setScale(0.7f);
    // `from` is given in the coordinates of `field` and `gauge` in those of the view: the bubble
    // is a child of the view and moves to `gauge` without a conversion.
    bubble->setPosition(convertToNodeSpace(field->convertToWorldSpace(getTextPosition(from) + bubbleOffset)));
    bubble->play("Reward");
    addChild(bubble, 1);
    // Rises for 0.4 seconds, rests for 0.3 and reaches the gauge after another 0.3, so it is gone
    // after one second.
    bubble->runAction(act::sequence(
        {act::moveBy(0.4f, {0, 50}), act::delay(0.3f), act::easeSineIn(act::moveTo(0.3f, gauge)), act::removeSelf()}));
}

// ---- Landings and points

void CourtView::showLanding(Vec2 at, bool hard) {
    // The decoys lose their trails too, though they may still be fading at this time.
    for (BirdieNode* node : {birdie.get(), decoys[0].get(), decoys[1].get()}) node->setTrailType(TrailType::None);
    const RefPtr<Sprite> mark = Sprite::create("Shadow.png");
    mark->setScale(0.2f);
    mark->setPosition({at.x, markY});
    mark->runAction(act::sequence({act::delay(1.5f), act::removeSelf()}));
    field->addChild(mark, Ground);
    if (hard)
        MatchEffects::play(*field, "VFX_FloorImpacts.csb", pickRandom("impact1", "impact2"), {at.x, playerGround});
    if (!bombs) return;
    // Hidden while the bomb explodes; showServe() makes it visible again.
    birdie->setVisible(false);
    field->addChild(MatchEffects::bombAni(at, 2), Effects);
}

void CourtView::showPoint(bool won, bool special) {
    showCrowds(won, false, false);
    // `special` matters just for a won point; a lost one gets the boos either way.
    playEffect(!won ? "Crowd-Boo" : special ? "Crowd-Cheering" : "crowd_score");
}

void CourtView::showCrowds(bool cheer, bool hold, bool force) {
    // Without `force`, just a quiet crowd reacts, so a second event doesn't cut off a reaction
    // that is still playing.
    if (!crowd || (!force && crowd->getCurAnimation() != "Quiet_Loop")) return;
    const char* const loop = cheer ? "Cheers_Loop" : "Boo_Loop";
    crowd->play(cheer ? "Transition1" : "Transition3");
    // Queued behind the transition. For a short cheer the whole chain is Transition1, Cheers_Loop,
    // Transition2 and then Quiet_Loop again.
    crowd->pushFrames(loop, hold);
    // A held reaction has no way back queued, so it lasts until calmCrowds() or a forced call
    // replaces it.
    if (hold) return;
    crowd->pushFrames(cheer ? "Transition2" : "Transition4", false);
    crowd->pushFrames("Quiet_Loop", true);
}

void CourtView::calmCrowds() {
    // A quiet crowd is left alone, so its loop doesn't start over.
    if (crowd && crowd->getCurAnimation() != "Quiet_Loop") crowd->playThenLoop("Transition4", "Quiet_Loop");
}
