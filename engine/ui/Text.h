#pragma once

#include <string>

#include "engine/draw/Words.h"
#include "engine/ui/Widget.h"

namespace ui {

// A text on the screen. Its size is right as soon as text, font or size have been set.
// It has one colour: the node's colour and the text's are the same, the later call wins.
class Text : public Widget {
public:
    static RefPtr<Text> create() { return make<Text>(); }
    static RefPtr<Text> create(const std::string& text, const std::string& font, float size);
    bool init() override;

    const std::string& getString() const { return words.getText(); }
    void setString(const std::string& text);

    // Everything but text and colour at once.
    const TextStyle& getStyle() const { return words.getStyle(); }
    void setStyle(const TextStyle& style);
    // Reads back as it was set; "" is the default font.
    const std::string& getFontName() const { return getStyle().font; }
    void setFontName(const std::string& file);
    float getFontSize() const { return getStyle().size; }
    void setFontSize(float size);
    // Shows another size, for a language with larger letters, say, but remembers the one that was given.
    void fitFontSize(float size);
    float getGivenFontSize() const { return givenSize; }
    void setAlignment(Align align, VAlign valign = VAlign::Middle);
    void setOutline(float width, Color3B colour);
    void setShadow(bool on);

    // The text wraps inside the area; height 0: as high as it needs; width 0: as wide as the text.
    void setArea(Size area);
    // Fits the area, where there is one. A text without an area is as large as its letters.
    void setContentSize(Size size) override;
    Size getDrawnSize() const { return words.getDrawnSize(); }

    Color4B getTextColor() const { return {getColor(), inkOpacity}; }
    void setTextColor(Color4B ink);

    void draw(Canvas& canvas, const Transform& toWorld, float alpha) override;

private:
    template <class Change> void change(Change change) {
        TextStyle style = getStyle();
        change(style);
        show(style);
    }
    void show(const TextStyle& style) { words.set(words.getText(), style), fit(); }
    void fit();

    Words words;
    float givenSize = TextStyle().size;
    uint8_t inkOpacity = 255;
};

}  // namespace ui
