/*
 * Builds short-lived nodes for hits, explosions and texts. create() and bombAni() return a sprite
 * that the caller still has to add to the scene, while the others add theirs to the given parent.
 * Positions are in that parent's coordinates.
 */
#include "match/MatchEffects.h"

#include <cmath>
#include <numbers>

#include "core/MultiLanguageUtils.h"
#include "engine/tree/Actions.h"
#include "engine/tree/Sprite.h"
#include "engine/ui/Text.h"
#include "simulation/avatar/Frames.h"
#include "simulation/avatar/PlayerStateBar.h"
#include "ui/base/LoadEffect.h"

RefPtr<Sprite> MatchEffects::create(const Frames& frames, Vec2 at) {
    auto pictures = findFrames(frames.format, frames.first, frames.last);
    const RefPtr<Sprite> sprite = Sprite::create();
    sprite->setPosition(at);
    // Gives the sprite a picture before its animation first runs. This must precede the next line,
    // which moves the list away.
    if (!pictures.empty()) sprite->setPicture(pictures[0].get());
    sprite->runAction(act::sequence({act::animate(std::move(pictures), frames.secondsEach), act::removeSelf()}));
    return sprite;
}

RefPtr<Sprite> MatchEffects::bombAni(Vec2 at, float scale) {
    const RefPtr<Sprite> explosion = PlayerStateBar::createBombSp();
    explosion->setPosition(at);
    explosion->setScale(scale);
    return explosion;
}

void MatchEffects::play(Node& parent, const std::string& file, const std::string& animation, Vec2 at) {
    const RefPtr<LoadEffect> effect = LoadEffect::createEffect(file);
    effect->setPosition(at);
    parent.addChild(effect, 2);
    effect->playThenDelete(animation);
}

void MatchEffects::playLightning(Node& parent, Vec2 from, Vec2 landing) {
    constexpr float lineLength = 1396;
    const RefPtr<Sprite> flash = create({"SmashPack/shandian2_%04d.png", 0, 11}, from);
    flash->setScale(0.5f);
    parent.addChild(flash, 2);

    const RefPtr<Sprite> line = create({"SmashLine/shandian2_1_%04d.png", 0, 12, 1 / 35.0f}, from + Vec2{0, 20});
    const Vec2 path = landing - from;
    // Anchored at the middle of its left edge, the line turns about its start and stretches from
    // there towards the landing point.
    line->setAnchorPoint({0, 0.5f});
    // For a landing 100 to the right and 100 below, atan2 gives -45 degrees and the rotation
    // becomes 45.
    line->setRotation(-std::atan2(path.y, path.x) * 180 / std::numbers::pi_v<float>);
    // Only the length follows the distance: 698 gives a scale of 0.5, while the thickness stays at
    // half.
    line->setScale(from.distance(landing) / lineLength, 0.5f);
    parent.addChild(line, 2);
}

void MatchEffects::showFloatingText(Node& parent, const FloatingText& content, Vec2 at) {
    const RefPtr<ui::Text> text = ui::Text::create();
    setTextWithLanguage(text, content.text, 46);
    // Appended to the text already set in the player's language, so the order of these two lines
    // matters.
    if (content.count) text->setString(text->getString() + "x" + std::to_string(content.count));
    text->setTextColor(content.colour);
    text->setOutline(7, TextStyle().outlineColour);
    text->setPosition(at);
    parent.addChild(text, 1);
    text->runAction(act::sequence({act::moveBy(1, {0, 50}), act::fadeOut(0.3f), act::removeSelf()}));
}
