#include "engine/ui/TextField.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/Canvas.h"
#include "engine/loop/Input.h"
#include "kit/Clock.h"

namespace ui {

namespace {

bool startsCharacter(char byte) { return (byte & 0xC0) != 0x80; }

void cut(std::string& text, int characters) {
    const auto isBeyond = [&](char byte) { return startsCharacter(byte) && characters-- == 0; };
    text.erase(std::find_if(text.begin(), text.end(), isBeyond), text.end());
}

void eraseLast(std::string& text) {
    while (!text.empty() && !startsCharacter(text.back())) text.pop_back();
    if (!text.empty()) text.pop_back();
}

}  // namespace

bool TextField::init() {
    setAnchorPoint({0.5f, 0.5f});
    setTouchEnabled(true);
    return Widget::init();
}

void TextField::setString(const std::string& newText) {
    text = newText;
    if (limit > 0) cut(text, limit);
}

void TextField::setStyle(const TextStyle& newStyle) {
    style = newStyle;
    style.area = {};
}

// ---- Typing

void TextField::open() {
    if (isRunning()) Input::In().setTextFocus(this, [this](const std::string& typed) { insertTyped(typed); });
}

void TextField::close() {
    if (isOpen()) Input::In().setTextFocus(nullptr, {});
}

bool TextField::isOpen() const { return Input::In().getTextFocus() == this; }

void TextField::onExit() {
    Widget::onExit();
    close();
}

void TextField::insertTyped(const std::string& typed) {
    const std::string before = text;
    std::string now = text;
    for (char byte : typed) {
        if (byte == '\n') close();
        if (byte == '\b') eraseLast(now);
        if (uint8_t(byte) >= ' ') now += byte;
    }
    setString(now);
    if (text != before) dispatchEvent(text.size() < before.size() ? Deleted : Inserted);
}

// ---- Drawing

void TextField::draw(Canvas& canvas, const Transform& toWorld, float alpha) {
    constexpr float faint = 0.5f, cursorWidth = 3;
    const Size size = getContentSize();
    const bool opened = isOpen(), hint = text.empty();
    const std::string& shown = hint ? placeHolder : text;
    if (layout.getText() != shown || layout.getStyle() != style) layout.set(shown, style);

    const float width = layout.getDrawnSize().width, free = size.width - width - cursorWidth;
    const float share = style.align == Align::Left ? 0.0f : style.align == Align::Right ? 1.0f : 0.5f;
    // A text that is too long shows its end while it is edited, otherwise its start.
    const float left = free >= 0 ? free * share : opened ? free : 0;

    canvas.pushClip({{}, size}, toWorld);
    layout.draw(canvas, toWorld * Transform::translation({left, 0}), {width, size.height}, getColor(),
                hint ? alpha * faint : alpha);
    if (opened && std::fmod(Clock::steady(), 1.0) < 0.5) {
        const Rect cursor{{hint ? left : left + width, (size.height - style.size) / 2}, {cursorWidth, style.size}};
        canvas.fill(cursor, toWorld, Canvas::colour(getColor(), alpha));
    }
    canvas.popClip();
}

}  // namespace ui
