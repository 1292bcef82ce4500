#include "engine/ui/Text.h"

namespace ui {

RefPtr<Text> Text::create(const std::string& text, const std::string& font, float size) {
    const RefPtr<Text> made = create();
    made->setStyle({.font = font, .size = size});
    made->setString(text);
    return made;
}

bool Text::init() {
    setAnchorPoint({0.5f, 0.5f});
    return Widget::init();
}

void Text::setString(const std::string& text) {
    if (text == getString()) return;  // countdowns set the same text in most steps
    layout.set(text, getStyle());
    updateSize();
}

void Text::setStyle(const TextStyle& style) {
    givenSize = style.size;
    applyStyle(style);
}

void Text::setFontName(const std::string& file) {
    change([&](TextStyle& style) { style.font = file; });
}

void Text::setFontSize(float size) {
    givenSize = size;
    fitFontSize(size);
}

void Text::fitFontSize(float size) {
    change([=](TextStyle& style) { style.size = size; });
}

void Text::setAlignment(Align align, VAlign valign) {
    change([=](TextStyle& style) { style.align = align, style.valign = valign; });
}

void Text::setOutline(float width, Color3B colour) {
    change([=](TextStyle& style) { style.outline = width, style.outlineColour = colour; });
}

void Text::setShadow(bool on) {
    change([=](TextStyle& style) { style.shadow = on; });
}

void Text::setArea(Size area) {
    change([=](TextStyle& style) { style.area = area; });
}

void Text::setContentSize(Size size) {
    const Size area = getStyle().area;
    if (area.width > 0) setArea({size.width, area.height > 0 ? size.height : 0});
}

void Text::setTextColor(Color4B colour) {
    setColor(colour.rgb());
    textOpacity = colour.a;
}

void Text::updateSize() { Widget::setContentSize(layout.getSize()); }

void Text::draw(Canvas& canvas, const Transform& toWorld, float alpha) {
    layout.draw(canvas, toWorld, getContentSize(), getColor(), alpha * float(textOpacity) / 255);
}

}  // namespace ui
