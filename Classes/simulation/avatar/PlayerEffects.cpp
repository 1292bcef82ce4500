// The effects around a player: active skills, and the particles of special rackets.

#include <cmath>
#include <numbers>

#include "engine/tree/ParticleEmitter.h"
#include "simulation/avatar/Frames.h"
#include "simulation/avatar/PlayerAnimate.h"

namespace {

struct Flame {
    Vec2 at, scale;
    bool trails;  // its particles stay behind the racket
};
constexpr Flame flames[] = {
    {{-30, -5}, {0.6f, 0.6f}, false}, {{-10, 0}, {1.2f, 1}, false}, {{15, 0}, {0.7f, 0.7f}, true}};

// A picture file that can't be loaded only leaves out its own flame, so the node returned is never
// null but may be empty.
RefPtr<Node> createFire() {
    const RefPtr<Node> fire = Node::create();
    for (const Flame& flame : flames) {
        const RefPtr<ParticleEmitter> emitter = ParticleEmitter::create("Fire/huoyan-2.plist");
        if (!emitter) continue;
        emitter->setPosition(flame.at);
        emitter->setScale(flame.scale.x, flame.scale.y);
        emitter->setMovingWithNode(!flame.trails);
        // This flame isn't moved along with the node, so its particles stay where they were
        // emitted; the short life keeps the trail from growing long.
        if (flame.trails) emitter->setLife(0.15f);
        fire->addChild(emitter);
    }
    return fire;
}

// The anchor is the right edge, so the lines reach left from x = 50. When placeSpeedLines() moves
// them to -50 with a negative scale, they reach right from there instead.
RefPtr<Node> createSpeedLines() {
    const RefPtr<Node> lines = createLoop("SpeedLine/sudu_%04d.png", 14);
    lines->setAnchorPoint({1, 0.5f});
    lines->setPosition({50, 150});
    lines->setVisible(false);  // until the direction is known
    return lines;
}

// Skills without a case, such as Endurance, have no effect and give null, which the callers test
// for.
RefPtr<Node> createEffect(Skill skill) {
    switch (skill) {
        case Skill::Agility: return createSpeedLines();
        case Skill::StrongSmash: return createLoop("LightningRacket/shandian1_%04d.png", 11);
        case Skill::Multi: return createLoop("GhostRacket/fenshen_%04d.png", 29);
        case Skill::Technic: return createFire();
        default: return nullptr;
    }
}

}  // namespace

void PlayerAnimate::addSkillEffect(Skill skill) {
    removeRacketEffect();
    // update() and followRacket() choose the placement by this. It stays set after
    // removeRacketEffect(), so it means something only while skillEffect isn't null.
    activeSkill = skill;
    skillEffect = createEffect(skill);
    if (skillEffect) effectRoot->addChild(skillEffect);
}

void PlayerAnimate::removeRacketEffect() {
    if (skillEffect) skillEffect->removeFromParent();
    skillEffect = nullptr;
}

void PlayerAnimate::createRacketEffect(const std::string& particles, Vec2 at) {
    const RefPtr<ParticleEmitter> emitter = ParticleEmitter::create(particles);
    // Returning before the old effect is removed keeps that one if the new particles can't be
    // loaded.
    if (!emitter) return;
    emitter->setPosition(at);
    emitter->setMovingWithNode(true);
    if (racketEffect) racketEffect->removeFromParent();
    // The emitter gets a node of its own because followRacket() sets the position of racketEffect
    // each time; the offset `at` survives on the child.
    racketEffect = Node::create();
    racketEffect->addChild(emitter);
    effectRoot->addChild(racketEffect);
}

void PlayerAnimate::showRacket(RacketLook racket) {
    if (racket == RacketLook::Fish) createSharkRacketEffect();
    if (racket == RacketLook::Racket9900) create9900Effect();
    if (racket == RacketLook::Violin) createViolinEffect();
}

void PlayerAnimate::createSharkRacketEffect() { createRacketEffect("Shark/effect_particle_paopao.plist", {24, 18}); }
void PlayerAnimate::create9900Effect() { createRacketEffect("RacketEffect/9900/9900.plist", {}); }
void PlayerAnimate::createViolinEffect() { createRacketEffect("RacketEffect/Violin/music_idle1.plist", {}); }

// The skeleton is updated first, so its bones are those of this step.
void PlayerAnimate::update(float) {
    const float movement = getPosition().x - lastX;
    lastX = getPosition().x;
    if (skillEffect && activeSkill == Skill::Agility) placeSpeedLines(movement);
    if (racketEffect || skillEffect) followRacket();
}

// The figure of the right player is mirrored, and its effects with it.
void PlayerAnimate::placeSpeedLines(float movement) {
    // For a mirrored figure, a movement of -5 gives 5, which is forward: long lines at x = 50.
    // Within one pixel either way the figure counts as standing, and the lines shrink to 0.2.
    const float forward = skeleton->getScaleX() < 0 ? -movement : movement;
    const bool back = forward < -1;
    skillEffect->setVisible(true);
    skillEffect->setPositionX(back ? -50.0f : 50.0f);
    skillEffect->setScaleX(back ? -0.35f : forward > 1 ? 0.35f : 0.2f);
}

void PlayerAnimate::followRacket() {
    const Skeleton::Bone* racket = skeleton->findBoneOfSlot("racket");
    if (!racket) return;
    float angle = 0;
    // Each bone's rotation is relative to its parent, so the sum up to the root is the racket's
    // direction. With 20, 30 and 40 degrees it is 90, and along(100) lies 100 straight above the
    // racket bone.
    for (const Skeleton::Bone* bone = racket; bone; bone = bone->parent) angle += bone->rotation;
    const float radians = angle * std::numbers::pi_v<float> / 180;
    const auto along = [&](float length) {
        return racket->getPosition() + Vec2{std::cos(radians), std::sin(radians)} * length;
    };

    if (racketEffect) racketEffect->setPosition(along(100));
    if (!skillEffect || activeSkill == Skill::Agility) return;
    skillEffect->setPosition(along(activeSkill == Skill::StrongSmash ? 80 : 100));
    skillEffect->setRotation(activeSkill == Skill::StrongSmash ? -45 - angle : -angle);
    if (activeSkill != Skill::Technic) return;
    // Flames rise, however the racket is held.
    for (const RefPtr<Node>& flame : skillEffect->getChildren()) flame->setRotation(angle);
}
