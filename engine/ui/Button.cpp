/*
 * Draws a button from up to three pictures, a caption and a timed press animation. onHighlight()
 * stores the progress reached so far and the time of the change, and getPressProgress() derives
 * the present value from these two, so the animation needs no update of its own. visit() turns
 * that value into growth about the middle and hands the result on for the button and its children;
 * draw() then paints picture and caption within that transform.
 */
#include "engine/ui/Button.h"

#include <algorithm>
#include <numbers>

#include "engine/draw/Canvas.h"
#include "engine/draw/Picture.h"
#include "kit/Clock.h"

namespace ui {

namespace {

constexpr float pressedOffset = 5;    // how much lower the face of a pressed picture lies
constexpr double pressSeconds = 0.1;  // duration of the press animation
constexpr Color3B disabledColour = Color3B::hex(0x6C7A92);

}  // namespace

RefPtr<Button> Button::create(const std::string& picture) {
    const RefPtr<Button> button = create();
    button->setNormalPicture(picture);
    return button;
}

bool Button::init() {
    setAnchorPoint({0.5f, 0.5f});
    setTouchEnabled(true);
    return Widget::init();
}

// ---- Pictures

void Button::setPictures(const std::string& newNormal, const std::string& newPressed, const std::string& newDisabled) {
    setNormalPicture(newNormal);
    setPressedPicture(newPressed);
    setDisabledPicture(newDisabled);
}

void Button::setNormalPicture(const std::string& name) {
    replace(normal, name);
    // Calls the base version because the override would set hasFixedSize, and later normal
    // pictures could no longer change the size.
    if (normal && !hasFixedSize) Widget::setContentSize(normal->getSize());
}

void Button::setPressedPicture(const std::string& name) { replace(pressed, name); }

void Button::setDisabledPicture(const std::string& name) { replace(disabled, name); }

void Button::replace(RefPtr<Picture>& picture, const std::string& name) {
    if (name.empty()) {
        picture = nullptr;
    } else if (const RefPtr<Picture> found = Picture::find(name)) {
        picture = found;
    }
}

void Button::setContentSize(Size size) {
    hasFixedSize = true;
    Widget::setContentSize(size);
}

Text& Button::getCaption() {
    // The caption isn't added as a child, so draw() has to place it and check its visibility.
    if (!caption) caption = Text::create();
    return *caption;
}

// ---- Drawing

void Button::onHighlight(bool) {
    // Must run before pressChanged is reset: it reads how far the previous animation got. After a
    // press of 0.05 s that is sin(pi / 4), about 0.71, and the release starts from there without a
    // jump.
    pressBefore = getPressProgress(!isHighlighted());
    pressChanged = Clock::steady();
}

float Button::getPressProgress(bool down) const {
    const double passed = std::clamp((Clock::steady() - pressChanged) / pressSeconds, 0.0, 1.0);
    const float eased = float(std::sin(passed * std::numbers::pi / 2));
    return pressBefore + (float(down) - pressBefore) * eased;
}

bool Button::showsPressedPicture() const { return pressed && isEnabled() && isHighlighted(); }

void Button::visit(Canvas& canvas, const Transform& parentToWorld, float parentAlpha) {
    const Transform& own = getTransform();
    const Size size = getContentSize();
    const Vec2 middle = own * Vec2{size.width / 2, size.height / 2};
    const float grown = 1 + zoom * getPressProgress(isHighlighted());
    // The translation keeps the middle in place: with growth 1.1 and the middle at 100, 110 - 10
    // gives 100 again.
    Transform pressTransform{grown, 0, 0, grown, middle.x * (1 - grown), middle.y * (1 - grown)};
    // The shift follows the button's own vertical axis, in the parent's coordinates, so it also
    // fits a rotated or scaled button and draw() can cancel it exactly.
    if (showsPressedPicture())
        pressTransform = pressTransform * Transform::translation(Vec2{own.c, own.d} * -pressedOffset);
    Widget::visit(canvas, parentToWorld * pressTransform, parentAlpha);
}

void Button::draw(Canvas& canvas, const Transform& toWorld, float alpha) {
    const Size size = getContentSize();
    const RefPtr<Picture>& picture = showsPressedPicture() ? pressed : disabled && !isEnabled() ? disabled : normal;
    // Undoes the shift of visit(): the pressed picture itself has its face lower.
    if (picture) {
        canvas.picture(*picture, showsPressedPicture() ? toWorld * Transform::translation({0, pressedOffset}) : toWorld,
                       size, Canvas::colour(getColor(), alpha));
    }
    if (!caption || !caption->isVisible()) return;
    const Size room = caption->getContentSize();
    const Vec2 corner{(size.width - room.width) / 2, (size.height - room.height) / 2};
    const Transform captionToWorld = toWorld * Transform::translation(corner + captionShift);
    if (isEnabled()) return caption->draw(canvas, captionToWorld, alpha);

    TextStyle plain = caption->getStyle();
    plain.outline = 0;
    // The layout is set again only when text or style differ, so an unchanged caption isn't laid
    // out on each draw.
    if (disabledCaption.getText() != caption->getString() || disabledCaption.getStyle() != plain)
        disabledCaption.set(caption->getString(), plain);
    disabledCaption.draw(canvas, captionToWorld, room, disabledColour, alpha);
}

}  // namespace ui
