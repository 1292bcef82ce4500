/*
 * Breaks text into lines, shrinks it to fit an area and draws it as textured quads. set() does the
 * measuring: it wraps the decoded text at smaller and smaller sizes, then evens out centred lines,
 * and leaves the result in the lines, the size and the drawn extent. draw() and getSize() rely on
 * these. Glyph positions are worked out only when visible text is drawn, and are kept until the
 * text, the box or the font generation changes.
 */
#include "engine/draw/TextLayout.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/Canvas.h"
#include "engine/draw/Font.h"

namespace {

// Punctuation that never begins a line, or never ends one.
constexpr std::u32string_view notFirst = U"，。、；：？！）》】”’…·,.;:?!)%", notLast = U"（《【“‘(";

bool isOneOf(std::u32string_view marks, char32_t c) { return marks.find(c) != marks.npos; }
bool isBlank(char32_t c) { return c == ' ' || c == '\t' || c == '\r'; }
// CJK: written without blanks, so a line may break between any two.
bool isIdeograph(char32_t c) { return c >= 0x2E80 && c <= 0xFFEF; }

// Decodes UTF-8. The first byte tells how many more follow, -1 marking a byte that can't come
// first. E4 BD A0 gives 4, then 0x13D, then 0x4F60. A sequence cut short yields one replacement
// character, and the byte that broke it is read afresh.
std::u32string decode(const std::string& text) {
    constexpr char32_t unreadable = 0xFFFD;
    std::u32string letters;
    letters.reserve(text.size());
    for (size_t i = 0; i < text.size();) {
        const uint8_t first = uint8_t(text[i++]);
        const int more = first < 0x80 ? 0 : first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : first >= 0xC0 ? 1 : -1;
        char32_t letter = more <= 0 ? first : first & (0x3F >> more);
        int read = 0;
        for (; read < more && i < text.size() && (uint8_t(text[i]) & 0xC0) == 0x80; ++read)
            letter = letter << 6 | (uint8_t(text[i++]) & 0x3F);
        letters += read == more ? letter : unreadable;
    }
    return letters;
}

// End of the smallest unbreakable piece: a word or ideograph with its punctuation, or blanks.
size_t endOfPiece(std::u32string_view text, size_t i) {
    while (i + 1 < text.size() && isOneOf(notLast, text[i])) ++i;
    // Takes at least one letter, so that wrap() advances with every piece. "你好，OK go" falls into
    // "你", "好，", "OK", " " and "go".
    const char32_t first = text[i++];
    if (!isIdeograph(first)) {
        while (i < text.size() && !isIdeograph(text[i]) && isBlank(text[i]) == isBlank(first)) ++i;
    }
    while (i < text.size() && isOneOf(notFirst, text[i])) ++i;
    return i;
}

}  // namespace

void TextLayout::set(const std::string& newText, const TextStyle& newStyle) {
    text = newText;
    style = newStyle;
    placed.clear();
    const std::u32string letters = decode(text);
    constexpr float step = 0.94f, least = 0.4f;  // factor per step; share of the wanted size that is still readable
    // Each step wraps again, since smaller letters break elsewhere. From size 20 it goes to 18.8,
    // 17.7 and so on; after 15 steps, at about 7.9, it stops even if the text still doesn't fit.
    for (size = style.size;; size *= step) {
        wrap(letters, style.area.width);
        if (fits() || size <= style.size * least) break;
    }
    if (style.align == Align::Center && style.area.width > 0 && lines.size() > 1) balance(letters);
}

// Evens out the lengths of the lines without adding one, so that no single word is left for the last line. Breaks at
// blanks and punctuation are preferred; others may split a Chinese word.
void TextLayout::balance(const std::u32string& letters) {
    // A widest line of 200 points is tried at 100, 110 and so on up to 200. The first width that
    // keeps the number of lines wins, and as wrap() has already stored its lines, returning is
    // enough.
    constexpr int widths = 20;
    const size_t count = lines.size();
    const float widest = drawn.width;
    for (const bool maySplitWords : {false, true}) {
        for (int i = widths / 2; i <= widths; ++i) {
            const bool splitsWord = wrap(letters, widest * float(i) / widths);
            if (lines.size() == count && splitsWord <= maySplitWords) return;
        }
    }
}

// The leading above the first line and below the last one may lie outside of the area.
bool TextLayout::fits() const {
    // Two lines of size 20 with a line factor of 1.5 are 60 high, but count as 60 - 0.5 * 20 = 50.
    // An area side of 0 or less sets no limit.
    const float tolerance = 0.01f, height = drawn.height - (style.line - 1) * size;
    return (style.area.width <= 0 || drawn.width <= style.area.width + tolerance) &&
           (style.area.height <= 0 || height <= style.area.height + tolerance);
}

// Fills each line with as many pieces as fit and returns whether a break fell inside a word. A
// maxWidth of 0 or less breaks at newlines only.
bool TextLayout::wrap(const std::u32string& letters, float maxWidth) {
    constexpr float tolerance = 0.01f;
    const Font& font = Font::find(style.font);
    bool splitsWord = false;
    lines.clear();
    // The <= gives empty text one empty line, and text that ends in a newline an empty last line.
    for (size_t start = 0; start <= letters.size();) {
        const size_t end = std::min(letters.find(U'\n', start), letters.size());
        const std::u32string_view paragraph(&letters[start], end - start);
        start = end + 1;

        Line line;
        float inked = 0;  // width without trailing blanks
        for (size_t i = 0; i < paragraph.size();) {
            std::u32string_view piece = paragraph.substr(i, endOfPiece(paragraph, i) - i);
            i += piece.size();
            float width = 0, ink = 0, blank = 0;  // blank: leading blanks, dropped at the start of a line
            for (char32_t c : piece) {
                width += font.advance(c) * size;
                if (!isBlank(c)) ink = width;
                // A piece can hold both blanks and ink: in " ," the comma joins the blank, because
                // it may not begin a line.
                if (ink == 0) blank = width;
            }
            // Blanks alone never cause a break, and a piece too wide for any line gets its own.
            // With a limit of 100, a line of 70 plus a blank of 5 can't take 30 more, so it ends
            // with width 70. Both widths being above 0 also means that the loops below, which
            // strip blanks, stop at a letter.
            if (maxWidth > 0 && ink > 0 && inked > 0 && line.width + ink > maxWidth + tolerance) {
                // Tested before the blanks are stripped, since they show that the break lies
                // between words.
                splitsWord |=
                    !isBlank(line.letters.back()) && !isBlank(piece.front()) && !isOneOf(notFirst, line.letters.back());
                while (isBlank(line.letters.back())) line.letters.pop_back();
                line.width = inked;
                lines.push_back(std::move(line));
                line = {};
                while (isBlank(piece.front())) piece.remove_prefix(1);
                width -= blank;
                ink -= blank;
            }
            if (ink > 0) inked = line.width + ink;
            line.letters += piece;
            line.width += width;
        }
        lines.push_back(std::move(line));
    }
    drawn = {0, float(lines.size()) * style.line * size};
    for (const Line& line : lines) drawn.width = std::max(drawn.width, line.width);
    return splitsWord;
}

Size TextLayout::getSize() const {
    return {style.area.width > 0 ? style.area.width : drawn.width,
            style.area.height > 0 ? style.area.height : drawn.height};
}

void TextLayout::placeGlyphs(Size box) const {
    placedIn = box;
    generation = Font::generation();
    placed.clear();
    const Font& font = Font::find(style.font);
    // Letters are aligned to the atlas's pixels, two per point, or they would blur.
    const auto onPixel = [](float at) { return std::round(at * 2) / 2; };
    const float strip = style.line * size, free = box.height - drawn.height;
    // y runs upwards. In a box 100 high, text 60 high starts at 100 for top, 60 for bottom and 80
    // for the middle. Text higher than the box makes free negative, and in the middle it sticks
    // out equally on both sides.
    const float top = box.height - (style.valign == VAlign::Top ? 0 : style.valign == VAlign::Bottom ? free : free / 2);
    for (size_t i = 0; i < lines.size(); ++i) {
        const float room = box.width - lines[i].width;
        float x = style.align == Align::Left ? 0 : style.align == Align::Right ? room : room / 2;
        // With size 20, strips of 30 and the top at 80, the first baseline is 80 - 15 - 7.2 =
        // 57.8, placed at 58.
        const float baseline = top - strip * (float(i) + 0.5f) - 0.36f * size;
        for (char32_t c : lines[i].letters) {
            const AtlasGlyph* plain = font.getAtlasGlyph(c, size, 0);
            const AtlasGlyph* outlined =
                style.outline > 0 ? font.getAtlasGlyph(c, size, style.outline / size) : nullptr;
            // Only the placed copy is rounded; x stays exact, so rounding errors don't add up
            // along the line.
            if (plain) placed.push_back({{onPixel(x), onPixel(baseline)}, plain, outlined});
            x += font.advance(c) * size;
        }
    }
}

void TextLayout::draw(Canvas& canvas, const Transform& toWorld, Size box, Color3B colour, float alpha) const {
    if (size <= 0) return;
    // Long text, outlines and swashes may stick out of the box.
    const float wide = std::max(0.0f, drawn.width - box.width) + size + style.outline;
    const float high = std::max(0.0f, drawn.height - box.height) + size + style.outline;
    if (!canvas.isVisible({{-wide, -high}, {box.width + 2 * wide, box.height + 2 * high}}, toWorld)) return;
    // Comes after the visibility test, so text out of view fetches no glyphs. set() empties the
    // list to force a new placement.
    if (placed.empty() || placedIn != box || generation != Font::generation()) placeGlyphs(box);

    const auto drawAll = [&](const AtlasGlyph* PlacedGlyph::*kind, Vec2 shift, Color3B tint) {
        const uint32_t vertexColour = Canvas::colour(tint, alpha);
        for (const PlacedGlyph& p : placed) {
            const AtlasGlyph& glyph = *(p.*kind);
            const Transform t = toWorld;
            const Vec2 low = t * (p.pen + shift + glyph.area.origin * size);
            // The sides are directions, so they take the transform's scale and rotation but not
            // its translation.
            const Vec2 right = Vec2{t.a, t.b} * (glyph.area.size.width * size);
            const Vec2 up = Vec2{t.c, t.d} * (glyph.area.size.height * size);
            const Rect& texCoords = glyph.texCoords;
            canvas.quad({glyph.page}, {{low, {texCoords.left(), texCoords.top()}, vertexColour},
                                       {low + right, {texCoords.right(), texCoords.top()}, vertexColour},
                                       {low + up, {texCoords.left(), texCoords.bottom()}, vertexColour},
                                       {low + right + up, {texCoords.right(), texCoords.bottom()}, vertexColour}});
        }
    };
    // Each layer covers the whole text before the next begins, so no letter's outline or shadow
    // hides the body of its neighbour.
    const bool outlined = style.outline > 0;
    if (style.shadow) drawAll(outlined ? &PlacedGlyph::outlined : &PlacedGlyph::plain, {2, -2}, {0, 0, 0});
    if (outlined) drawAll(&PlacedGlyph::outlined, {}, style.outlineColour);
    drawAll(&PlacedGlyph::plain, {}, colour);
}
