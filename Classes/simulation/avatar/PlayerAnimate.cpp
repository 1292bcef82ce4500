/*
 * Plays the figure's clips by kind, where a kind can have several clips to choose from.
 * initAnimationData() fills a clip table shared by all figures and must run before init(), which
 * starts the first clip and sets the blend times from that table. After that, currentType drives
 * everything: show() sets it, meetShuttle() refines the clip of that kind, and onClipEnd() uses it
 * to choose what follows. A timer on the figure brings in the bored clip during a long stand.
 */
#include "simulation/avatar/PlayerAnimate.h"

#include <algorithm>
#include <array>
#include <cstdlib>

#include "economy/GameDataBaseManager.h"
#include "engine/loop/Director.h"
#include "engine/tree/Actions.h"

namespace {

using Kind = GameAnimationType;

// None comes after the real kinds, so its value is their number. It is no valid index into clips,
// and code that uses currentType as one must rule it out first.
constexpr int kinds = int(Kind::None);
constexpr int boredTag = 33;
constexpr float boredAfter = 7;

std::array<std::vector<std::string>, kinds> clips;

// Joints that move to bring the racket to the shuttle, and how readily. In a jump the whole figure may also rise.
constexpr std::array<Skeleton::Joint, 6> reachWith(Vec2 step) {
    return {{{"root", 0, step},
             {"body", 0.3f, {}},
             {"right_backarm", 1, {}},
             {"right_forearm", 1, {}},
             {"right_hand", 0.7f, {}},
             {"racket", 0.7f, {}}}};
}
constexpr auto reachOnGround = reachWith({0.5f, 0}), reachInJump = reachWith({0.5f, 1});

// The clip that follows automatically at the end of another one.
struct FollowUp {
    Kind after, next;
    bool loop;
};
// A kind that isn't listed as `after` gets no successor: Dive leads to GetUp, and there the chain
// ends.
constexpr FollowUp followUps[] = {
    {Kind::Bored, Kind::MenuStand, true}, {Kind::Wave, Kind::MenuStand, true},  {Kind::Bow, Kind::MenuStand, true},
    {Kind::Taunt, Kind::MenuStand, true}, {Kind::Clap, Kind::MenuStand, true},  {Kind::ShowOff, Kind::MenuStand, true},
    {Kind::Dive, Kind::GetUp, false},     {Kind::SplitStep, Kind::Stand, true}, {Kind::SinkDown, Kind::Kneel, false},
};

}  // namespace

void PlayerAnimate::initAnimationData() {
    const auto isFilled = [](const auto& names) { return !names.empty(); };
    // One filled kind is enough to skip the query, so later calls don't append the same names
    // again.
    if (std::ranges::any_of(clips, isFilled)) return;
    GameDataBaseManager& config = *GameDataBaseManager::getInstance();
    for (SqliteRows rows = config.getQuery("select * from animation"); !rows.atEnd(); rows.next()) {
        const int kind = rows.getInt("typeID", -1);
        // Rows with a missing or unknown typeID are dropped; -1 stands for a missing one.
        if (kind >= 0 && kind < kinds) clips[size_t(kind)].push_back(rows.getText("spineName"));
    }
}

bool PlayerAnimate::init() {
    if (!Sprite::init()) return false;
    effectRoot = Node::create();
    skeleton = Skeleton::create("Animation/REF_Body.json", "Animation/REF_Body.atlas");
    // A figure without a skeleton still counts as created. It shows nothing, and the methods that
    // play clips return early.
    if (!skeleton) return true;
    addChild(skeleton);
    skeleton->addChild(effectRoot);
    mixAll();
    if (!clips[0].empty()) skeleton->play(clips[0].front(), true);
    skeleton->setCompleteCallback([this] { onClipEnd(); });
    scheduleUpdate();
    return true;
}

// ---- Clips

void PlayerAnimate::show(Kind type, bool loop, bool first) {
    if (!skeleton || type == Kind::None) return;
    const auto& names = clips[size_t(type)];
    // A kind without clips changes nothing: the old clip goes on and currentType stays.
    if (names.empty()) return;
    currentType = type;
    skeleton->play(names[first ? 0 : size_t(std::rand()) % names.size()], loop);
}

void PlayerAnimate::displayAnimation(Kind type, bool loop) {
    // Asking again for the current kind doesn't restart its clip, so this may be called
    // repeatedly.
    if (type != currentType) show(type, loop);
}

void PlayerAnimate::displayAnimation_VsGame(Kind type, bool loop) {
    // Takes the kind's first clip instead of a random one.
    if (type != currentType) show(type, loop, true);
}

void PlayerAnimate::meetShuttle(Vec2 place, int frames) {
    if (!skeleton || currentType == Kind::None) return;
    // The clips' contact points are in the skeleton's space, so the shuttle's place is converted
    // from the figure's space first.
    const Vec2 target = skeleton->getTransform().inverse() * place;
    const auto getDistance = [&](const std::string& clip) {
        const std::optional<Vec2> contact = skeleton->findContact(clip);
        // A clip without a contact point counts as infinitely far, so it is chosen only if no clip
        // of this kind has one.
        return contact ? contact->distance(target) : HUGE_VALF;
    };
    const auto& names = clips[size_t(currentType)];
    const auto nearest = std::ranges::min_element(names, {}, getDistance);
    if (nearest == names.end()) return;
    // Replaces the clip that show() picked for this kind. With contacts 30 and 12 away from the
    // target, the second clip plays, and the joints make up the remaining 12 within the given
    // frames.
    skeleton->play(*nearest, false);
    skeleton->reachFor(target, currentType == Kind::Smash ? reachInJump : reachOnGround,
                   float(frames) * Director::stepSeconds);
}

void PlayerAnimate::setAniSpeed(float factor) {
    if (skeleton) skeleton->setTimeScale(factor);
}

void PlayerAnimate::onClipEnd() {
    // Called through a copy, so the callback may replace animationEndCallback while it runs. It
    // may also start another clip; the lines below then work with the new currentType.
    if (const auto callback = animationEndCallback) callback(currentType);

    // Lets the same stroke be played again at once.
    if (currentType >= Kind::HighHit && currentType <= Kind::Smash) currentType = Kind::None;
    // Restarts the idle wait, so the bored clip can come again 7 seconds after one of these clips
    // has ended.
    if (currentType >= Kind::Bored && currentType <= Kind::Bow) enableBoredState();
    const auto followUp = std::ranges::find(followUps, currentType, &FollowUp::after);
    if (followUp != std::end(followUps)) show(followUp->next, followUp->loop);
}

// Sets the blend both ways for each pair of clips: two clips of one kind and three of the other
// take 12 calls. The skeleton must exist.
void PlayerAnimate::setMix(Kind a, Kind b, float seconds) {
    for (const std::string& one : clips[size_t(a)]) {
        for (const std::string& other : clips[size_t(b)]) {
            skeleton->setMix(one, other, seconds);
            skeleton->setMix(other, one, seconds);
        }
    }
}

void PlayerAnimate::mixAll() {
    for (int kind = 1; kind <= 12; ++kind) setMix(Kind::MenuStand, Kind(kind), 0.3f);
    for (int kind = 4; kind <= 12; ++kind) setMix(Kind::Stand, Kind(kind), 0.3f);
    // Strokes blend in much faster than the 0.3 seconds used above, so that little of the swing is
    // lost.
    for (int kind = 9; kind <= 12; ++kind) {
        setMix(Kind(kind), Kind::HighHit, 0.05f);
        setMix(Kind(kind), Kind::LowHit, 0.05f);
        setMix(Kind(kind), Kind::Smash, 0.1f);
    }
    skeleton->setMix("move", "stand_Exhibition", 0.3f);
}

// ---- Idle animation

void PlayerAnimate::enableBoredState() {
    // Removes a wait still running, so there is never more than one. The tag lets it be stopped
    // without touching the figure's other actions.
    disableBoredState();
    const RefPtr<Action> wait = act::sequence({act::delay(boredAfter), act::call([this] { showBoredState(); })});
    wait->setTag(boredTag);
    runAction(wait);
}

void PlayerAnimate::disableBoredState() { stopActionByTag(boredTag); }

void PlayerAnimate::showBoredState() {
    // The figure may have begun something else during the wait; then nothing is shown, and the
    // wait isn't renewed here.
    if (currentType == Kind::MenuStand) show(Kind::Bored, false);
}

void PlayerAnimate::addShadow() { addChild(Sprite::create("Shadow.png"), -1); }
