/*
 * Finds pictures by name, cuts parts out of them and gathers them on a common texture. A Picture
 * holds no pixels: it refers to a texture, the part of it to show and where that part lies within
 * the picture's size. Lookups go through one index, which reads the package's list, creates page
 * textures when a picture first needs them and caches the pictures it hands out. Reference counts
 * decide what that cache may drop. Positions in a picture are in points with y up, texture
 * coordinates have y down, and much of the arithmetic here converts between the two.
 */
#include "engine/draw/Picture.h"

#include <SDL2/SDL.h>
#define STB_RECT_PACK_IMPLEMENTATION
#include <stb/stb_rect_pack.h>

#include <algorithm>
#include <cmath>
#include <unordered_map>

#include "engine/draw/PageHeader.h"
#include "kit/Files.h"
#include "kit/Log.h"
#include "pictures_generated.h"

// ---- Pages

namespace {

// Pictures in this folder can also be found by file name alone.
constexpr const char* iconFolder = "Riruvudur/Icons/";
// Cache limit: unused pages stay loaded until the scene changes or all pages take more than 96 MB.
constexpr size_t maxPixels = 24 << 20;

bool isDrawing() { return SDL_GL_GetCurrentContext() != nullptr; }

// From pixels to texture coordinates.
Rect texCoordsOn(const Texture& texture, float x, float y, float width, float height) {
    // At least 1, so that a texture without pixels doesn't cause a division by zero.
    const float wide = float(std::max(1, texture.getPixelsWide())), high = float(std::max(1, texture.getPixelsHigh()));
    return {{x / wide, y / high}, {width / wide, height / high}};
}

}  // namespace

// ---- The index

// Index of all packaged pictures, and cache of those that were asked for.
class PictureIndex {
public:
    // For the current package; rebuilt when that changes.
    static PictureIndex& In() {
        static auto& index = *new std::unique_ptr<PictureIndex>;  // never destroyed: destructors at exit still use it
        // A new package gets a new index with empty caches. Pictures already handed out stay alive
        // through their own references.
        if (!index || index->package != Files::packageRoot()) index.reset(new PictureIndex);
        return *index;
    }

    RefPtr<Picture> find(const std::string& name) {
        if (!name.starts_with('/')) {
            // The first match wins: the search paths in their order, then the name as a path
            // within the package, then the icon folder, and last a loose file. Names starting with
            // a slash go straight to the file.
            for (const std::string& folder : Files::searchPaths()) {
                if (const RefPtr<Picture> picture = packaged(folder + '/' + name)) return picture;
            }
            if (const RefPtr<Picture> picture = packaged(name)) return picture;
            if (const RefPtr<Picture> picture = packaged(iconFolder + name)) return picture;
        }
        return Files::exists(name) ? loadFile(Files::fullPath(name)) : nullptr;
    }

    void removeUnused() {
        // A count of 1 means that the cache holds the last reference. Pictures have to go first,
        // because they hold references to their pages, which could otherwise not be freed below.
        // Pages that are still loading are kept.
        std::erase_if(known, [](const auto& entry) { return entry.second->getReferenceCount() == 1; });
        for (RefPtr<Texture>& page : pages) {
            if (page && page->getReferenceCount() == 1 && !page->isLoading()) page = nullptr;
        }
    }

private:
    PictureIndex() : file(Files::read("pictures.idx")) { read(); }

    void read() {
        // The records are read in place, so the buffer is verified before anything follows its
        // offsets. An index that lacks one of its two lists counts as broken, while an empty file
        // just means that nothing is packaged.
        flatbuffers::Verifier check(reinterpret_cast<const uint8_t*>(file.data()), file.size());
        if (pack::VerifyPicturesBuffer(check)) all = pack::GetPictures(file.data());
        if (!all || !all->pages() || !all->pictures()) all = nullptr;
        if (!all && !file.empty()) Log::error("pictures.idx is broken");
        if (!all) return;
        pages.resize(all->pages()->size());
        for (const pack::Picture* record : *all->pictures()) {
            // Records with a page number out of range are left out, so page() can use the number
            // unchecked.
            if (record->page() < pages.size()) records[record->name()->string_view()] = record;
        }
    }

    RefPtr<Picture> packaged(const std::string& name) {
        if (const auto kept = known.find(name); kept != known.end()) return kept->second;
        const auto found = records.find(name);
        if (found == records.end()) return nullptr;

        const pack::Picture* record = found->second;
        RefPtr<Picture> picture = make<Picture>();
        picture->name = name;
        picture->texture = &page(record->page());
        picture->size = {record->width(), record->height()};
        if (const pack::Insets* slice = record->slice())
            picture->insets = {slice->top(), slice->right(), slice->bottom(), slice->left()};
        // The index measures the trimmed picture in pixels from the top, visibleArea in points
        // from the bottom. With height 50, scale 2, top 10 and h 60, the lower edge is at 50 - (10
        // + 60) / 2 = 15 and the height is 30, which leaves 5 points of margin above.
        const float scale = 1 / record->scale();
        picture->visibleArea.origin = {record->left() * scale,
                                       record->height() - (record->top() + record->h()) * scale};
        picture->visibleArea.size = {record->w() * scale, record->h() * scale};
        // Works before the pixels are loaded, since page() creates the texture with the size from
        // the index.
        picture->texCoords = texCoordsOn(*picture->texture, record->x(), record->y(), record->w(), record->h());
        if (isDrawing()) picture->texture->preload();
        return known[name] = picture;
    }

    RefPtr<Picture> loadFile(const std::string& path) {
        if (const auto kept = known.find(path); kept != known.end()) return kept->second;
        // The texture also gets a way to read its pixels again, which makeAtlas() needs too.
        RefPtr<Picture> picture =
            Picture::create(Texture::create(Pixels::load(path), [path] { return Pixels::load(path); }));
        // A failure isn't cached, so the next request tries the file again.
        if (!picture) return nullptr;
        picture->name = path;
        return known[path] = picture;
    }

    Texture& page(uint16_t number) {
        RefPtr<Texture>& texture = pages[number];
        if (texture) return *texture;
        // Makes room before the new texture exists, as an unused one would be dropped at once.
        // Pages in use stay, and the new page isn't counted yet, so the total can exceed the
        // limit.
        if (countPixels() > maxPixels) removeUnused();
        const pack::Page* record = all->pages()->Get(number);
        texture = Texture::create(record->width(), record->height(),
                                  [name = record->name()->str()] { return Pixels::load(name); });
        return *texture;
    }

    // Counts the pages of the package that have a texture. Loose files and the results of
    // makeAtlas() aren't included.
    size_t countPixels() const {
        size_t pixels = 0;
        for (const Texture* page : pages) {
            if (page) pixels += size_t(page->getPixelsWide()) * size_t(page->getPixelsHigh());
        }
        return pixels;
    }

    const std::string package = Files::packageRoot();
    // `all` and the keys and values of `records` point into this buffer, so it must stay unchanged
    // as long as they are used.
    const std::string file;
    const pack::Pictures* all = nullptr;
    std::unordered_map<std::string_view, const pack::Picture*> records;
    // By page number, null until a picture needs the page and again after it was dropped.
    std::vector<RefPtr<Texture>> pages;
    std::unordered_map<std::string, RefPtr<Picture>> known;  // by package path or full path
};

// ---- Pictures

RefPtr<Picture> Picture::find(const std::string& name) {
    RefPtr<Picture> picture = findOptional(name);
    // A file that exists but can't be read has been logged already.
    if (!picture && !Files::exists(name)) Log::error("missing picture \"%s\"", name.c_str());
    return picture;
}

RefPtr<Picture> Picture::findOptional(const std::string& name) { return PictureIndex::In().find(name); }
void Picture::removeUnused() { PictureIndex::In().removeUnused(); }

RefPtr<Picture> Picture::create(Texture* texture, float pixelsPerPoint) {
    if (!texture) return nullptr;
    RefPtr<Picture> picture = make<Picture>();
    picture->texture = texture;
    // A texture 200 pixels wide at 2 pixels per point gives a picture 100 points wide.
    picture->size = Size{float(texture->getPixelsWide()), float(texture->getPixelsHigh())} * (1 / pixelsPerPoint);
    picture->visibleArea = {{}, picture->size};
    picture->texCoords = {{}, {1, 1}};
    return picture;
}

RefPtr<Picture> Picture::crop(const Rect& area) const {
    // The area is measured from the top. In a picture 100 high, y 10 and height 30 give a corner
    // at 100 - 40 = 60, so the part spans 60 to 90 from the bottom.
    const Vec2 corner{area.left(), size.height - area.top()};  // relative to the lower left
    const float left = std::max(corner.x, visibleArea.left()),
                right = std::min(corner.x + area.size.width, visibleArea.right());
    const float low = std::max(corner.y, visibleArea.bottom()),
                high = std::min(corner.y + area.size.height, visibleArea.top());
    RefPtr<Picture> part = make<Picture>();
    part->name = name;
    part->texture = texture;
    part->size = area.size;
    // The part keeps its full size, so layouts don't change although nothing shows. Returning here
    // also keeps an empty visible area out of the divisions below.
    if (left >= right || low >= high) return part;  // only transparent margin
    part->visibleArea = {Vec2{left, low} - corner, {right - left, high - low}};
    const Vec2 perPoint{texCoords.size.width / visibleArea.size.width, texCoords.size.height / visibleArea.size.height};
    // Texture coordinates run down from the top edge. If the visible area ends at 95, the part at
    // 90 and a point is 0.01 of the texture, the part starts 0.05 further down.
    part->texCoords.origin =
        texCoords.origin + Vec2{(left - visibleArea.left()) * perPoint.x, (visibleArea.top() - high) * perPoint.y};
    part->texCoords.size = {part->visibleArea.size.width * perPoint.x, part->visibleArea.size.height * perPoint.y};
    return part;
}

// Copies the pictures onto one texture, so that the canvas can batch them together. The result is
// keyed by the address of the given picture. Pictures that don't fit or whose texture has no
// source are left out, so callers must expect gaps.
Picture::Copies Picture::makeAtlas(const std::vector<const Picture*>& pictures) {
    constexpr int width = 1024, maxHeight = 4096;
    struct Area {
        int left, top, wide, high;  // in pixels, with the margin around the picture
    };
    const auto areaOf = [](const Picture& picture) {
        const float wide = float(picture.texture->getPixelsWide()), high = float(picture.texture->getPixelsHigh());
        const auto pixels = [](float length) { return int(std::lround(length)); };
        const Rect& texCoords = picture.texCoords;
        // As y runs down here, bottom() is the upper edge. A picture 100 pixels wide at x 256
        // gives left 252 and width 108, a margin of 4 on both sides.
        return Area{pixels(texCoords.left() * wide) - pageGap, pixels(texCoords.bottom() * high) - pageGap,
                    paddedSize(pixels(texCoords.size.width * wide)), paddedSize(pixels(texCoords.size.height * high))};
    };

    std::vector<stbrp_rect> rects;
    for (size_t i = 0; i < pictures.size(); ++i) {
        const Area area = areaOf(*pictures[i]);
        // The id keeps the index into `pictures`, which is needed once some rectangles have been
        // removed.
        if (pictures[i]->texture->getSource()) rects.push_back({int(i), area.wide, area.high});
    }
    // One node for each pixel of the width, so that the packer needn't round widths up.
    std::vector<stbrp_node> nodes(width);
    stbrp_context context;
    stbrp_init_target(&context, width, maxHeight, nodes.data(), width);
    stbrp_pack_rects(&context, rects.data(), int(rects.size()));
    std::erase_if(rects, [](const stbrp_rect& rect) { return !rect.was_packed; });
    // The texture gets just the height that is used, up to maxHeight.
    int height = 0;
    for (const stbrp_rect& rect : rects) height = std::max(height, rect.y + rect.h);

    struct Part {
        Texture::Source page;
        Area area;
        int x, y;
    };
    std::vector<Part> parts;
    for (const stbrp_rect& rect : rects) {
        const Picture& picture = *pictures[size_t(rect.id)];
        parts.push_back({picture.texture->getSource(), areaOf(picture), rect.x, rect.y});
    }
    // The loader can run after this function has returned, so it owns copies of the sources and
    // areas and refers to no Picture. The margins are copied along with the pictures, so the edges
    // blend with the same surroundings as before.
    const auto load = [parts = std::move(parts), height] {
        Pixels all = Pixels::blank(width, height);
        for (const auto& [page, area, x, y] : parts) all.paste(x, y, page(), area.left, area.top, area.wide, area.high);
        return all;
    };
    const RefPtr<Texture> all = Texture::create(width, height, load, true);
    all->preload();

    Copies copies;
    for (const stbrp_rect& rect : rects) {
        const Picture& picture = *pictures[size_t(rect.id)];
        // Cropping to the full size is a way to copy name, size and visible area. Texture and
        // coordinates are then replaced.
        RefPtr<Picture> copy = picture.crop({{}, picture.size});
        copy->texture = all;
        const Size pixels{picture.texCoords.size.width * float(picture.texture->getPixelsWide()),
                          picture.texCoords.size.height * float(picture.texture->getPixelsHigh())};
        // Skips the margin: a rectangle packed at x 112 has its picture at 116. The size in pixels
        // is the same as on the old page.
        copy->texCoords =
            texCoordsOn(*all, float(rect.x + pageGap), float(rect.y + pageGap), pixels.width, pixels.height);
        copies[&picture] = copy;
    }
    return copies;
}
