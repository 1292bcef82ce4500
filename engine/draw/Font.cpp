/*
 * Turns characters into advance widths and into rasterised glyphs on shared texture pages. A Font
 * maps a character to a face and a glyph index, falling back to the other listed fonts, and caches
 * the result for good. The atlas then rasterises that glyph for a pixel size and stroke width and
 * caches it until the atlas is cleared. Faces, fonts and atlas are created on first use and never
 * destroyed. Fonts and faces share their numbering, so an index into one list is valid for the
 * other.
 */
#include "engine/draw/Font.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_ADVANCES_H
#include FT_GLYPH_H
#include FT_STROKER_H

#include <algorithm>
#include <cmath>
#include <sstream>

#include "kit/Files.h"
#include "kit/Log.h"

namespace {

// Glyphs are rasterised at two pixels per point, but at most `maxEm` pixels high.
constexpr float pixelsPerPoint = 2;
constexpr int maxEm = 256;

// ---- Font faces

FT_Library library() {
    static FT_Library library = [] {
        FT_Library made = nullptr;
        FT_Init_FreeType(&made);
        return made;
    }();
    return library;
}

// A font of the package's list. Its file is opened when the first glyph is needed.
class Face {
public:
    explicit Face(const std::string& line) {
        std::istringstream words(line);
        // A line holds the name, the file and the number of the face within that file, separated
        // by tabs. Without a number, the first face is used.
        std::getline(words, name, '\t') && std::getline(words, file, '\t') && words >> number;
    }

    // Null when the file is missing or broken.
    FT_Face get() const {
        if (isOpen) return face;
        // Set before the attempt, so that a broken file is tried and logged once and gives null
        // from then on.
        isOpen = true;
        if (FT_New_Face(library(), Files::fullPath(file).c_str(), number, &face) == 0) return face;
        Log::error("can't read the font file %s", file.c_str());
        return face = nullptr;
    }

    // A fallback font of the system that this machine lacks.
    bool isMissing() const { return file.starts_with('/') && !Files::exists(file); }

    std::string name;

private:
    std::string file;
    int number = 0;
    mutable FT_Face face = nullptr;
    mutable bool isOpen = false;
};

const std::vector<Face>& faces() {
    static const std::vector<Face>& faces = *new std::vector<Face>([] {
        std::vector<Face> made;
        std::istringstream list(Files::read("fonts.txt"));
        for (std::string line; std::getline(list, line);) made.emplace_back(line);
        // Must happen before anything stores an index into this list, as it shifts the fonts that
        // follow.
        std::erase_if(made, [](const Face& face) { return face.isMissing(); });
        if (made.empty()) Log::error("the package has no fonts");
        return made;
    }());
    return faces;
}

// Control and formatting characters, such as zero-width joiners and variation selectors.
bool isInvisible(char32_t c) {
    return c < 0x20 || (c >= 0x200B && c <= 0x200F) || (c >= 0x2060 && c <= 0x206F) || (c >= 0xFE00 && c <= 0xFE0F) ||
           c == 0xFEFF;
}

// ---- Glyph atlas

class GlyphAtlas {
public:
    static GlyphAtlas& In() {
        static GlyphAtlas& atlas = *new GlyphAtlas;
        return atlas;
    }

    const AtlasGlyph* find(uint16_t face, uint16_t glyph, float size, float outline) {
        // Rounded up to whole pixels, so nearby sizes share a glyph. From 128 points on, sizes
        // share the one of 256 pixels, which works because AtlasGlyph lengths are for size 1.
        const int em = std::clamp(int(std::ceil(size * pixelsPerPoint)), 1, maxEm);
        // For size 20 and outline 0.1, em is 40 and stroke 16, which is 4 pixels. The limits, 256
        // for em and 768 for stroke, let both fit into their 16 bits of the key.
        const int stroke = std::min(int(std::lround(outline * float(em) * 4)), em * 3);  // in quarters of a pixel
        const uint64_t key = uint64_t(face) << 48 | uint64_t(glyph) << 32 | uint64_t(em) << 16 | uint64_t(stroke);
        const auto [entry, isNew] = glyphs.try_emplace(key);
        if (isNew) entry->second = draw(faces()[face].get(), glyph, em, stroke);
        // Blank or failed glyphs are cached too, without a page, so they aren't tried again. The
        // pointer survives later insertions, since an unordered_map doesn't move its elements, but
        // not clearFullAtlas().
        return entry->second.page ? &entry->second : nullptr;
    }

    void clearFullAtlas() {
        constexpr size_t maxPages = 24;
        // The limit is checked between frames and not while glyphs are added, so the atlas may
        // grow past it during a frame. Textures of another graphics context are dropped however
        // few there are.
        if (pages.size() <= maxPages && context == Texture::currentContext()) return;
        context = Texture::currentContext();
        glyphs.clear();
        pages.clear();
        ++generation;
    }

    int generation = 0;

private:
    static constexpr int pageWidth = 1024, pageHeight = 512;
    static constexpr int gap = 1;
    struct Page {
        RefPtr<Texture> texture;
        int x = gap, y = gap, rowHeight = 0;
    };

    AtlasGlyph draw(FT_Face face, uint16_t index, int em, int stroke) {
        FT_Glyph glyph = nullptr;
        // At 72 dpi a point is a pixel, so this asks for em pixels, in FreeType's units of 1/64. A
        // null face makes the first call fail and gives an empty glyph.
        if (FT_Set_Char_Size(face, 0, em * 64, 72, 72) || FT_Load_Glyph(face, index, FT_LOAD_NO_HINTING) ||
            FT_Get_Glyph(face->glyph, &glyph))
            return {};
        if (stroke > 0) {
            FT_Stroker stroker;
            FT_Stroker_New(library(), &stroker);
            // The stroker wants a radius in 1/64 pixel: 16 quarters give 16 * 64 / 4 / 2 = 128, or
            // 2 pixels on each side of the edge.
            FT_Stroker_Set(stroker, stroke * 64 / 4 / 2, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
            // Keeps the outer border, so the result is the whole glyph made fatter rather than a
            // hollow ring. The unstroked glyph is freed here.
            FT_Glyph_StrokeBorder(&glyph, stroker, false, true);
            FT_Stroker_Done(stroker);
        }
        AtlasGlyph result;
        // On success this replaces the glyph with its bitmap and frees the outline; on failure the
        // outline stays. Either way one glyph is left to free below.
        if (FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, true) == 0)
            result = addToPage(*reinterpret_cast<FT_BitmapGlyph>(glyph), em);
        FT_Done_Glyph(glyph);
        return result;
    }

    AtlasGlyph addToPage(const FT_BitmapGlyphRec& drawn, int em) {
        const int width = int(drawn.bitmap.width), height = int(drawn.bitmap.rows);
        if (width == 0 || height == 0) return {};
        Pixels pixels = Pixels::blank(width, height);
        // The coverage goes into all four channels, which makes premultiplied white that a vertex
        // colour can tint. Rows are `pitch` bytes apart, which may be more than the width.
        for (int i = 0; i < width * height; ++i)
            std::fill_n(&pixels.data[size_t(i) * 4], 4,
                        drawn.bitmap.buffer[i / width * drawn.bitmap.pitch + i % width]);

        Page& page = pageFor(width, height);
        page.texture->update(page.x, page.y, pixels);
        // FreeType gives the top edge above the baseline. With em 40, a bitmap 30 high with its
        // top at 28 has its lower edge at (28 - 30) / 40 = -0.05, just below the baseline.
        const float pixel = 1.0f / float(em);
        const AtlasGlyph glyph{
            page.texture,
            {{float(drawn.left) * pixel, float(drawn.top - height) * pixel}, Size{float(width), float(height)} * pixel},
            {{float(page.x) / pageWidth, float(page.y) / pageHeight},
             {float(width) / pageWidth, float(height) / pageHeight}}};
        page.x += width + gap;
        page.rowHeight = std::max(page.rowHeight, height);
        return glyph;
    }

    // The page with room for the next glyph. Pages are filled in rows from the top.
    Page& pageFor(int width, int height) {
        if (!pages.empty()) {
            Page& page = pages.back();
            // At x = 1000, a glyph 30 wide would end at 1031 with its gap, past 1024, so it starts
            // a new row below the highest glyph of this one.
            if (page.x + width + gap > pageWidth) {
                page.x = gap;
                page.y += page.rowHeight + gap;
                page.rowHeight = 0;
            }
            if (page.y + height + gap <= pageHeight) return page;
        }
        // The earlier pages aren't looked at again, even if they have room left. Adding a page may
        // move the others, so a Page reference is good only until the next call.
        return pages.emplace_back(Page{Texture::create(Pixels::blank(pageWidth, pageHeight))});
    }

    std::unordered_map<uint64_t, AtlasGlyph> glyphs;
    std::vector<Page> pages;
    int context = 0;
};

}  // namespace

const Font& Font::find(const std::string& name) {
    static const std::vector<Font>& fonts = *new std::vector<Font>([] {
        // One font for each face, but at least one, so that fonts[0] exists even when the package
        // has no fonts.
        std::vector<Font> made(std::max<size_t>(1, faces().size()));
        for (size_t i = 0; i < made.size(); ++i) made[i].face = uint16_t(i);
        return made;
    }());
    if (name.empty()) return fonts[0];

    static std::unordered_map<std::string, const Font*>& known = *new std::unordered_map<std::string, const Font*>;
    // Entered as the first font before the search, so an unknown name is logged once and then
    // answered from here.
    const auto [entry, isNew] = known.try_emplace(name, &fonts[0]);
    if (!isNew) return *entry->second;
    for (size_t i = 0; i < faces().size(); ++i) {
        if (faces()[i].name == name || faces()[i].name.ends_with('/' + name)) return *(entry->second = &fonts[i]);
    }
    Log::error("no font \"%s\" in fonts.txt", name.c_str());
    return fonts[0];
}

const Font::Glyph& Font::glyph(char32_t character) const {
    // Starts with index 0 and no advance. Invisible characters, line breaks and tabs among them,
    // stay like that and so take no space.
    const auto [entry, isNew] = glyphs.try_emplace(character, Glyph{face, 0, 0});
    Glyph& found = entry->second;
    if (!isNew || isInvisible(character) || faces().empty()) return found;

    const auto findIn = [&](uint16_t other) {
        found.face = other;
        const FT_Face opened = faces()[other].get();
        found.index = opened ? uint16_t(FT_Get_Char_Index(opened, character)) : 0;
        return found.index != 0;
    };
    // The font's own face comes first, then the list in order. Each try overwrites face and index,
    // so a hit leaves the right pair behind, and a miss everywhere leaves index 0.
    bool exists = findIn(face);
    for (uint16_t other = 0; !exists && other < faces().size(); ++other) exists = findIn(other);
    if (!exists) found.face = 0;  // the first font's symbol for missing glyphs

    const FT_Face source = faces()[found.face].get();
    if (!source) return found;
    FT_Fixed units = 0;
    FT_Get_Advance(source, found.index, FT_LOAD_NO_SCALE, &units);
    // Unscaled advances are in font units: 1024 of 2048 units per em give 0.5, to be multiplied by
    // the text size.
    found.advance = float(units) / float(source->units_per_EM);
    return found;
}

float Font::advance(char32_t character) const { return glyph(character).advance; }

const AtlasGlyph* Font::getAtlasGlyph(char32_t character, float size, float outline) const {
    const Glyph& found = glyph(character);
    // Index 0 with an advance is the symbol for a missing glyph and is drawn. Index 0 without one
    // is an invisible character or a font that can't be read.
    const bool isShown = found.index != 0 || found.advance > 0;
    return isShown ? GlyphAtlas::In().find(found.face, found.index, size, outline) : nullptr;
}

void Font::clearFullAtlas() { GlyphAtlas::In().clearFullAtlas(); }
int Font::generation() { return GlyphAtlas::In().generation; }
