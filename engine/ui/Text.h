#pragma once

#include <string>

#include "engine/draw/TextLayout.h"
#include "engine/ui/Widget.h"

namespace ui {

// A text label. Its content size is up to date right after each setter. setColor() and setTextColor() set the same
// colour.
class Text : public Widget {
public:
    static RefPtr<Text> create() { return make<Text>(); }
    static RefPtr<Text> create(const std::string& text, const std::string& font, float size);
    bool init() override;

    const std::string& getString() const { return layout.getText(); }
    void setString(const std::string& text);

    // All properties except text and colour.
    const TextStyle& getStyle() const { return layout.getStyle(); }
    void setStyle(const TextStyle& style);
    // "" is the default font.
    const std::string& getFontName() const { return getStyle().font; }
    void setFontName(const std::string& file);
    float getFontSize() const { return getStyle().size; }
    void setFontSize(float size);
    // Changes only the size that is shown, for a language with larger letters; getGivenFontSize() keeps the original.
    void fitFontSize(float size);
    float getGivenFontSize() const { return givenSize; }
    void setAlignment(Align align, VAlign valign = VAlign::Middle);
    void setOutline(float width, Color3B colour);
    void setShadow(bool on);

    // Wraps the text, and shrinks it if needed, to fit this area. A width or height of 0 follows the text.
    void setArea(Size area);
    // Resizes the area. Does nothing if its width is 0: the size follows from the text.
    void setContentSize(Size size) override;
    Size getDrawnSize() const { return layout.getDrawnSize(); }

    Color4B getTextColor() const { return {getColor(), textOpacity}; }
    void setTextColor(Color4B colour);

    void draw(Canvas& canvas, const Transform& toWorld, float alpha) override;

private:
    template <class Change> void change(Change change) {
        TextStyle style = getStyle();
        change(style);
        applyStyle(style);
    }
    void applyStyle(const TextStyle& style) { layout.set(layout.getText(), style), updateSize(); }
    void updateSize();

    TextLayout layout;
    float givenSize = TextStyle().size;
    uint8_t textOpacity = 255;
};

}  // namespace ui
