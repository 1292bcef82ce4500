/*
 * Makes one task for each group of pictures and one for the common index. A group's task draws its
 * pictures, lets stb_rect_pack place their rectangles, and writes compressed pages along with a
 * partial index whose page numbers start at 0. The index task joins these parts and shifts the
 * numbers, so it must run in a later Package::make() than the groups.
 */
#define STB_RECT_PACK_IMPLEMENTATION
#include <stb/stb_rect_pack.h>
#include <zstd.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <map>
#include <stdexcept>

#include "engine/draw/PageHeader.h"
#include "tools/package/Drawing.h"
#include "tools/package/Fonts.h"
#include "tools/package/Steps.h"

// Packs pictures into atlas pages. Pictures of one folder are shown together, so they share pages. Pages are small, and
// large pictures and clothes have their own, so that a screen loads little that it doesn't show.

namespace {

constexpr int usualPageSide = 1024, maxPageSide = 2048;
// Of zstd. Higher levels take more than twice the time to save a few percent.
constexpr int compressionLevel = 9;

// A frame of an animation, such as "sudu_0014.svg".
bool isFrame(const Source& svg) {
    // In "sudu_0014" the last other character is at 4 and the size is 9, so there are 9 - 1 - 4 =
    // 4 digits with an underscore before them. A name of digits alone gives npos, which wraps to
    // digits == size; the comparison below then prevents an index before the start.
    const std::string_view name(svg.name.data(), svg.name.rfind('.'));
    const size_t digits = name.size() - 1 - name.find_last_not_of("0123456789");
    return digits >= 4 && digits < name.size() && name[name.size() - digits - 1] == '_';
}

// Two for sharp screens; one for backgrounds, which are soft anyway, and for animation frames, which are seen briefly.
double pixelsPerPoint(const Source& svg) {
    const auto [width, height] = sizeOf(svg);
    // The second condition catches long, thin pictures that would exceed the largest page at
    // double scale: 1200 points would need 2400 pixels.
    const bool isBackground = width * height >= 1136 * 640 || std::max(width, height) * 2 > maxPageSide - 2 * pageGap;
    return isBackground || isFrame(svg) ? 1 : 2;
}

bool isLarge(const Source& svg) {
    const auto [width, height] = sizeOf(svg);
    const double scale = pixelsPerPoint(svg);
    // The limit is a quarter of a usual page, 262144 pixels. At scale 2, a picture of 256 by 256
    // points just reaches it and isn't large; one of 260 by 260 has 270400 pixels and is.
    return width * height * scale * scale > usualPageSide * usualPageSide / 4 ||
           std::max(width, height) * scale > usualPageSide - 2 * pageGap;
}

// Clothes and limbs. A figure shows only one of each kind, so these don't share pages.
bool isClothing(const Source& svg) {
    return svg.name.starts_with("Riruvudur/equips/") || svg.name.starts_with("Riruvudur/Animation/");
}

struct Page {
    int width = 0, height = 0;
    std::vector<stbrp_rect> rects;  // of the pictures that fit
    size_t area() const { return size_t(width) * height; }
};

// Takes the rectangles by value because stb writes positions into them, and the caller tries
// several widths with the same list. The page is only as high as the lowest rectangle needs; those
// that didn't fit are left out.
Page packPage(std::vector<stbrp_rect> rects, int width, int height) {
    // With a node for each column, stb can place rectangles at any x; with fewer it would round
    // their widths up.
    std::vector<stbrp_node> nodes(width);
    stbrp_context context;
    stbrp_init_target(&context, width, height, nodes.data(), width);
    stbrp_pack_rects(&context, rects.data(), int(rects.size()));

    Page page{.width = width};
    for (const stbrp_rect& rect : rects) {
        if (!rect.was_packed) continue;
        page.height = std::max(page.height, rect.y + rect.h);
        page.rects.push_back(rect);
    }
    return page;
}

// The smallest page that has room for all of them, or else the largest one, filled.
Page packPage(const std::vector<stbrp_rect>& rects) {
    double area = 0;
    // The side grows beyond the usual one only if a single rectangle needs it, so at least one
    // always fits.
    int widest = 1, side = usualPageSide;
    for (const stbrp_rect& rect : rects) {
        area += double(rect.w) * rect.h;
        widest = std::max(widest, rect.w);
        side = std::max({side, rect.w, rect.h});
    }
    // The full square is the first candidate, and the result if no page holds everything.
    Page best = packPage(rects, side, side);
    // Tries widths from somewhat below the side of an ideal square, each 6 percent wider than the
    // last. An area of 250000 has a root of 500, so it starts at 350, then 371, then 393, unless
    // the widest rectangle needs more.
    for (double width = std::max<double>(widest, std::sqrt(area) * 0.7); width < side; width *= 1.06) {
        Page page = packPage(rects, int(width) / pageGap * pageGap, side);
        // A page that leaves out a picture may be small, but it would cost another page, so it
        // can't win here.
        if (page.rects.size() == rects.size() && page.area() < best.area()) best = std::move(page);
    }
    return best;
}

std::string pageFile(const Page& page, std::vector<Drawing>& drawings) {
    std::vector<uint32_t> pixels(page.area());
    for (const stbrp_rect& rect : page.rects) {
        Drawing& drawing = drawings[rect.id];
        pack::PictureT& record = drawing.record;
        // Copies the picture with a border of pageGap on each side. The border shows what lies
        // around the trimmed rectangle, or repeats the edge where the drawing ends, so that smooth
        // scaling doesn't pick up a neighbour's colour.
        for (int y = 0; y < rect.h; y++)
            for (int x = 0; x < rect.w; x++)
                pixels[size_t(rect.y + y) * page.width + rect.x + x] =
                    drawing.at(record.left + x - pageGap, record.top + y - pageGap);
        // The record points at the picture itself, behind the border.
        record.x = uint16_t(rect.x + pageGap);
        record.y = uint16_t(rect.y + pageGap);
    }

    const PageHeader head{.width = uint32_t(page.width), .height = uint32_t(page.height)};
    const size_t bytes = pixels.size() * 4;
    // Reserves the worst case of zstd after the uncompressed header; the file is cut to its real
    // size below.
    std::string file(sizeof head + ZSTD_compressBound(bytes), '\0');
    std::memcpy(file.data(), &head, sizeof head);
    const size_t packed =
        ZSTD_compress(file.data() + sizeof head, file.size() - sizeof head, pixels.data(), bytes, compressionLevel);
    if (ZSTD_isError(packed)) throw std::runtime_error(ZSTD_getErrorName(packed));
    file.resize(sizeof head + packed);
    return file;
}

std::string finish(const pack::PicturesT& index) {
    flatbuffers::FlatBufferBuilder builder;
    pack::FinishPicturesBuffer(builder, pack::Pictures::Pack(builder, &index));
    // Copied, because the builder frees its buffer on return.
    return {reinterpret_cast<const char*>(builder.GetBufferPointer()), builder.GetSize()};
}

// The line number in a message such as "… on line 12 column 34 of data: …".
int lineIn(const std::string& message) {
    int line = 1;
    const size_t start = message.find("on line ");
    if (start != message.npos) std::sscanf(&message[start], "on line %d", &line);
    return line;
}

// An intermediate file: only pictureIndex() reads it.
std::string partialIndex(const std::string& group) { return ".built/" + group + ".idx"; }

// Draws the pictures of a group, and packs them into pages named "GROUP-0.page", "GROUP-1.page" and so on.
void makePages(const std::string& group, const std::vector<const Source*>& sources, const std::vector<Font>& fonts,
               Output& output) {
    std::vector<Drawing> drawings;
    std::vector<stbrp_rect> waiting;
    for (const Source* svg : sources) {
        checkFonts(*svg, fonts, output);
        try {
            drawings.push_back(draw(*svg, pixelsPerPoint(*svg)));
        } catch (const std::exception& error) {
            output.error(*svg, lineIn(error.what()), error.what());
            continue;
        }
        const pack::PictureT& record = drawings.back().record;
        if (paddedSize(std::max(record.w, record.h)) > maxPageSide) {
            output.error(*svg, 1, "the picture is larger than a page");
            continue;
        }
        // The id is the index into drawings and not into sources, since pictures that failed to
        // draw are missing there.
        waiting.push_back({int(drawings.size()) - 1, paddedSize(record.w), paddedSize(record.h)});
    }

    pack::PicturesT index;
    // Each round fills one page and removes what it holds. It ends because every waiting picture
    // is known to fit into an empty page.
    while (!waiting.empty()) {
        const Page page = packPage(waiting);
        for (const stbrp_rect& rect : page.rects) {
            // The size is the number of the page that is about to be added, so this must come
            // before the push below.
            drawings[rect.id].record.page = uint16_t(index.pages.size());
            std::erase_if(waiting, [&](const stbrp_rect& other) { return other.id == rect.id; });
        }
        const std::string name = group + "-" + std::to_string(index.pages.size()) + ".page";
        output.write(name, pageFile(page, drawings));
        index.pages.push_back(
            std::make_unique<pack::PageT>(pack::PageT{{}, name, uint16_t(page.width), uint16_t(page.height)}));
    }
    // The records move only now, as pageFile() needed them to find the pixels and stored the
    // positions in them.
    for (Drawing& drawing : drawings)
        index.pictures.push_back(std::make_unique<pack::PictureT>(std::move(drawing.record)));
    output.write(partialIndex(group), finish(index));
}

}  // namespace

std::vector<Task> pictures(Sources& sources) {
    std::map<std::string, std::vector<const Source*>> groups;
    for (const Source* svg : sources.take([](const Source& source) { return source.endsWith(".svg"); })) {
        // Cutting at the dot gives a picture a group of its own, cutting at the slash one for its
        // folder: "a/b.svg" goes to "pages/a/b" or to "pages/a".
        const size_t end = svg->name.rfind(isLarge(*svg) || isClothing(*svg) ? '.' : '/');
        groups["pages/" + svg->name.substr(0, end)].push_back(svg);
    }

    std::vector<Task> tasks;
    for (auto& [group, members] : groups)
        tasks.push_back({group, members, "", [group, members, fonts = fontsOf(sources)](Output& output) {
                             makePages(group, members, fonts, output);
                         }});
    return tasks;
}

Task pictureIndex(const std::vector<Task>& pictures) {
    Task task{.name = "pictures.idx"};
    // With the sources of all groups, the index is made again whenever any picture changes.
    for (const Task& group : pictures)
        task.sources.insert(task.sources.end(), group.sources.begin(), group.sources.end());
    // Holds a reference to the tasks, so the vector must outlive this one and stay unchanged until
    // it has run.
    task.make = [&pictures](Output& output) {
        pack::PicturesT index;
        for (const Task& group : pictures) {
            const auto part = pack::UnPackPictures(output.read(partialIndex(group.name)).data());
            for (auto& picture : part->pictures) {
                // Shifts by the pages of the groups before, so it must happen before this group's
                // pages are added: after a group with 3 pages, page 1 becomes 4.
                picture->page += uint16_t(index.pages.size());
                index.pictures.push_back(std::move(picture));
            }
            std::ranges::move(part->pages, std::back_inserter(index.pages));
        }
        // Sorted across all groups, so the order depends on the names alone and not on how
        // pictures were grouped.
        std::ranges::sort(index.pictures, {}, [](const auto& picture) { return picture->name; });
        output.write("pictures.idx", finish(index));
    };
    return task;
}
