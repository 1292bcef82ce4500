#include "engine/draw/Canvas.h"
#include "engine/draw/TextLayout.h"
#include "tests/drawing/PixelTest.h"
#include "tests/support/Errors.h"

namespace {

constexpr char titleFont[] = "ResourcesV300/font/BUILT TITLING SB.TTF";

class TextNode : public Node {
public:
    TextLayout layout;

private:
    void draw(Canvas& canvas, const Transform& toWorld, float alpha) override {
        layout.draw(canvas, toWorld, getContentSize(), {255, 255, 255}, alpha);
    }
};

TextLayout laidOut(const std::string& text, const TextStyle& style) {
    TextLayout layout;
    layout.set(text, style);
    return layout;
}

}  // namespace

class TextTest : public PixelTest {
protected:
    // The amount of colour that a text draws.
    int drawnColour(const std::string& text, const std::string& font = "") {
        clear();
        const RefPtr<TextNode> node = make<TextNode>();
        node->layout.set(text, {.font = font, .size = 30});
        node->setContentSize({side, side});
        scene->addChild(node);
        int sum = 0;
        for (int i = 0; i < side * side; ++i) sum += at(i % side, i / side).r;
        return sum;
    }
};

// An ideograph is as wide as it is high, so the expected sizes are easy to calculate.
TEST_F(TextTest, WrapsAndShrinksToFitTheArea) {
    const struct {
        const char* text;
        float size;
        Size area;
        Size drawn;
    } cases[] = {
        {"", 20, {}, {0, 28}},
        {"羽毛球", 20, {}, {60, 28}},
        {"羽毛球", 28.7f, {}, {86.1f, 40.18f}},
        {"羽毛\n球", 20, {}, {40, 56}},
        {"羽毛球", 20, {40, 0}, {40, 56}},
        {"羽毛。球", 20, {40, 0}, {40, 84}},           // a full stop never begins a line
        {"羽毛（球）", 20, {60, 0}, {60, 56}},         // an opening bracket never ends one
        {"羽毛球羽毛球", 20, {100, 0}, {60, 56}},      // no single character is left for the last line
        {"羽毛球，羽毛球馆", 20, {100, 0}, {80, 56}},  // breaks at a comma rather than inside a word
        {"羽毛球", 20, {40, 30}, {38.91f, 18.16f}},    // shrinks a text that is too long for its area
    };
    for (const auto& c : cases) {
        const Size drawn = laidOut(c.text, {.size = c.size, .area = c.area}).getDrawnSize();
        EXPECT_NEAR(drawn.width, c.drawn.width, 0.01f) << c.text << " in " << c.area.width;
        EXPECT_NEAR(drawn.height, c.drawn.height, 0.01f) << c.text << " in " << c.area.width;
    }

    const TextStyle narrow{.font = titleFont, .size = 20, .area = {100, 90}};
    const TextLayout layout = laidOut("a longword (that goes) on", narrow);
    EXPECT_EQ(layout.getSize(), (Size{100, 90}));
    EXPECT_EQ(layout.getDrawnSize().height, 3 * 28);
    EXPECT_LT(laidOut("a longword", {.font = titleFont, .size = 20}).getSize().width, 100);
}

// Player names may be in any script, whatever the font of the screen.
TEST_F(TextTest, FallbackFontsDrawEveryScript) {
    const int unknown = drawnColour("\uFFFF");
    EXPECT_GT(unknown, 0);
    for (const char* text : {"A", "羽", "가", "ば", "Ж", "ά", "ก", "א", "😀"}) {
        for (const char* font : {"", titleFont}) {
            const int drawn = drawnColour(text, font);
            EXPECT_TRUE(drawn > 0 && drawn != unknown) << text << " in " << font;
        }
    }
    // The package has the common ideographs; rare ones come from a matching font of the system.
    for (const char* text : {"羽", "龘", "龜"}) EXPECT_EQ(drawnColour(text), drawnColour(text, "rare letters")) << text;
}

TEST_F(TextTest, DrawsInvalidTextAndUnknownFontsButNoBlanks) {
    EXPECT_EQ(drawnColour(" \u200B\t"), 0);
    EXPECT_GT(drawnColour("\xFF\xC3"), 0);  // invalid UTF-8 is drawn as replacement characters
    EXPECT_EQ(drawnColour("A", "no/font.ttf"), drawnColour("A"));
    expectErrors(1);
}
