/*
 * Draws one player of the simulated match as seen on this device. At each step update moves the
 * figure towards the simulated place, then starts the animation of a new action or picks one for
 * standing or running, and last refreshes sounds, endurance and skill effects. It only reads the
 * match, and finds changes by comparing the player with the values shown last, so an action that
 * is simulated again with the same start does not restart its animation. Players have court
 * coordinates and court sides; view converts positions, and side is the place on the screen.
 */
#include "online/match/VsFigure.h"

#include <algorithm>
#include <cmath>

#include "core/SoundControl.h"
#include "economy/equip/DressUp.h"
#include "match/CourtView.h"
#include "simulation/control/CharacterData.h"
#include "ui/base/LoadEffect.h"

namespace {

using Kind = GameAnimationType;

constexpr float figureScale = 0.6f;
constexpr int nearLine = 50;  // pixels from the serving line
constexpr float jumpSpeed = 12;
constexpr float nearEnough = 25, maxLead = 75;  // pixels between the figure and its simulated player
// Taken from the jump table in PlayerStrokesVs.cpp: 296 is its entry 16, reached on the 17th tick
// in the air. A change there must be repeated here, also in the ticks below.
constexpr int jumpTop = 17, jumpHeight = 296;   // contact of a smash: ticks in the air, and y
constexpr int contact = 5, jumpContact = 21;    // ticks from the start of the action to the contact

void playEffect(const char* sound) { SoundControl::sharedCenter()->myPlayEffect(sound); }

}  // namespace

VsFigure::VsFigure(const PlayerControlVs& player, const VsView& view, CharacterData& record, CourtView& courtView)
    : avatar(PlayerAnimate::create()),
      stateBar(&record),
      side(player.side == view.own ? LeftSide : RightSide),
      view(view),
      serveHint(ServeHint::create()) {
    // The negative scale turns the right figure to face left. It applies to the skeleton and not
    // to the avatar, so the serve hint, a child of the avatar, is not mirrored.
    if (Skeleton* const skeleton = avatar->getSkeleton()) skeleton->setScale(figureScale * float(side), figureScale);
    avatar->setPosition(view.toScreen(player.position));
    avatar->displayAnimation_VsGame(Kind::Stand, true);
    DressUp::setRole(avatar->getSkeleton(), record.role);
    avatar->showRacket(record.getRacketLook());
    serveHint->setPosition({0, 200});
    serveHint->clear();
    avatar->addChild(serveHint);
    courtView.addPlayer(*avatar);
}

bool VsFigure::isAt(int x) const {
    // The same tolerance as in follow, so a figure that has stopped near x counts as arrived. With
    // a smaller one a waiting stroke could be held back for as long as the figure stands.
    return std::abs(view.toScreen(IntPos{x, 0}).x - avatar->getPosition().x) <= nearEnough;
}

void VsFigure::startServeCount(std::function<void()> serve) {
    serveHint->start(std::move(serve));
    serveHint->setVisible(side == LeftSide);  // the hint is for the local player
}

void VsFigure::update(const VsMatch& match, int x, int held) {
    // Turns the screen side back into the court side: if own is -1, the left figure, 1, gives -1,
    // the right player.
    const PlayerControlVs& player = match.getPlayer(StandSide(side * view.own));
    const float before = avatar->getPosition().x;
    const bool isFree = !player.isBusy() || player.current.type == ActType::Land;
    follow(player, x, held, isFree);
    // The exchange comes first in the condition, so the new tick is stored even if the player is
    // free and no animation starts.
    if (std::exchange(actionStartTick, player.currentStartTick) != player.currentStartTick && !isFree)
        playAction(match, player);
    // Without a button, the movement of this step picks the animation, which is why the old
    // position is read before follow. Half a pixel or less counts as standing.
    const float movement = held ? float(held * view.own) : avatar->getPosition().x - before;
    if (isFree) walk(player, movement > 0.5f ? 1 : movement < -0.5f ? -1 : 0);

    if (player.missTick > missTick) playEffect("Hitair");
    missTick = std::max(missTick, player.missTick);
    showEndurance(player);
    showSkill(player);
}

// Moves the figure at running speed, faster the further it is behind, and fastest during strokes, to be in time.
void VsFigure::follow(const PlayerControlVs& player, int x, int held, bool isFree) {
    // The step is limited to the offset, so it cannot overshoot. With a speed of 12 and an offset
    // of 100 it is 18 for a free player and 42 during a stroke.
    const auto step = [share = isFree ? 0.06f : 0.3f](float offset, float speed) {
        return std::copysign(std::min(std::abs(offset), speed + share * std::abs(offset)), offset);
    };
    const Vec2 offset = view.toScreen(IntPos{x, player.position.y}) - avatar->getPosition();
    const float speed = float(player.getSpeed());
    Vec2 steps = {step(offset.x, speed), step(offset.y, jumpSpeed)};
    if (isFree && !held && std::abs(offset.x) <= nearEnough) steps.x = 0;
    // Client-side prediction: the figure runs as soon as a button is pressed, until the match catches up.
    const float forward = float(held * view.own), ahead = -offset.x * forward;
    const bool canRun = isFree && player.walk(x, held) != x;
    if (canRun && ahead >= 0 && ahead < maxLead) steps.x = 0.6f * forward * speed * (1 - ahead / maxLead);
    avatar->setPosition(avatar->getPosition() + steps);
}

// ---- Standing and running

void VsFigure::walk(const PlayerControlVs& player, int newDirection) {
    // Undoes the half speed that strike sets for a drive.
    avatar->setAniSpeed(1);
    if (std::exchange(direction, newDirection) != newDirection && newDirection) {
        playEffect(newDirection < 0 ? "footstepL" : "footstepR");
    }
    const bool forward = direction == side;
    if (player.isServing()) {
        const auto [min, max] = player.getBounds();
        // player.side is the side of the court and not of the screen. The distance is measured to
        // the bound that is nearer to the net.
        const int toLine = player.side == LeftSide ? max - player.position.x : player.position.x - min;
        const Kind standing = toLine <= nearLine ? Kind::ServerStandAtLine : Kind::ServerStand;
        avatar->displayAnimation_VsGame(!direction ? standing : forward ? Kind::ServerForward : Kind::ServerBack, true);
    } else if (player.isExhausted()) {
        avatar->displayAnimation_VsGame(!direction ? Kind::StandTired
                                        : forward  ? Kind::RunForwardTired
                                                   : Kind::RunBackTired,
                                        true);
    } else {
        avatar->displayAnimation_VsGame(!direction ? Kind::Stand : forward ? Kind::RunForward : Kind::RunBack, true);
    }
}

// ---- Strokes and poses

void VsFigure::playAction(const VsMatch& match, const PlayerControlVs& player) {
    switch (player.current.type) {
        case ActType::ShortHit:
        case ActType::LongHit: return strike(match, player);
        case ActType::JumpSmash: return smash(match, player);
        case ActType::ShowOff: return avatar->displayAnimation_VsGame(Kind::ShowOff, false);
        case ActType::ShowWin: return avatar->displayAnimation_VsGame(Kind::ShowWin, false);
        case ActType::ShowLose: return avatar->displayAnimation_VsGame(Kind::ShowLose, false);
        default: return;
    }
}

void VsFigure::strike(const VsMatch& match, const PlayerControlVs& player) {
    const PlayerRuningData::Stroke& stroke = player.stroke;
    const bool high = stroke.contactPoint.y > 320, forward = stroke.lungeDirection == player.side;
    if (stroke.lungeDirection) {
        avatar->displayAnimation_VsGame(high ? (forward ? Kind::HighDriveForward : Kind::HighDriveBack)
                                             : (forward ? Kind::LowDriveForward : Kind::LowDriveBack),
                                        false);
        // A drive lasts 60 ticks instead of 30.
        avatar->setAniSpeed(0.5f);
    } else {
        avatar->displayAnimation_VsGame(player.isServing() ? Kind::Serve : high ? Kind::HighHit : Kind::LowHit, false);
    }
    if (stroke.zone != NoZone) animateContact(match, player, player.position, contact);
}

void VsFigure::smash(const VsMatch& match, const PlayerControlVs& player) {
    avatar->displayAnimation_VsGame(Kind::Smash, false);
    // Adds the 17 steps up to the contact in one call: a jumpSpeed of 4 moves the feet by 68. The
    // zone is then tested at that place, as followJump does at the contact.
    const int x = player.walk(player.position.x, player.jumpSpeed * jumpTop);
    if (player.getHitRect(SmashZone, x).containsPoint(player.stroke.contactPoint)) {
        animateContact(match, player, {x, jumpHeight}, jumpContact);
    }
}

// Animates the racket to meet the shuttle; faster if the stroke has become known late.
void VsFigure::animateContact(const VsMatch& match, const PlayerControlVs& player, IntPos feet, int ticks) {
    // A stroke that began at tick 100 and is known at 103 leaves the racket 105 - 103 = 2 ticks.
    // Once the contact is past, it gets 1.
    avatar->meetShuttle(view.toScreen(player.stroke.contactPoint) - view.toScreen(feet),
                        std::max(player.currentStartTick + ticks - match.tick, 1));
}

// ---- Endurance and skill

void VsFigure::showEndurance(const PlayerControlVs& player) {
    if (std::exchange(endurance, player.endurance) != player.endurance) {
        // The lower limit of 1 avoids a division by zero for a record without endurance.
        stateBar.setEnduranceBar(float(endurance) / float(std::max(player.record.endurance, 1)), false);
    }
    stateBar.ajustEnduranceBar(player.getEnduranceState());
}

void VsFigure::showSkill(const PlayerControlVs& player) {
    const int before = std::exchange(skillProgress, player.skillProgress);
    // A fall to zero is shown, but not a fall that leaves some progress.
    const bool isOver = before && !skillProgress;
    if (skillProgress > before || isOver) stateBar.setSkillProgress(player.skill, skillProgress);
    if (std::exchange(activeSkill, player.activeSkill) == player.activeSkill) return;
    if (activeSkill == Skill::None) return avatar->removeRacketEffect();
    playEffect("SkillActive");
    avatar->addSkillEffect(activeSkill);
    const RefPtr<LoadEffect> flash = LoadEffect::create("Riruvudur/VFX/VFX/VFX_ActiveSkill_Top.csb");
    avatar->addChild(flash);
    flash->playThenDelete("start");
}
