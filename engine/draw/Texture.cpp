/*
 * Reads image files into premultiplied RGBA pixels and turns those into OpenGL textures, which for
 * lazy textures happens when they are first needed. Decoding and mipmaps need no OpenGL, so
 * preload() can run them on a worker; getHandle() collects the result, or loads on the spot, and
 * uploads it. The shared list of loading textures lets uploadPreloaded() find one whose worker is
 * done. A handle counts only while its context number is the current one, so after beginContext()
 * the next getHandle() runs the source again.
 */
#include "engine/draw/Texture.h"

#include <GLES2/gl2.h>
#include <SDL2/SDL_image.h>
#include <zstd.h>

#include <algorithm>
#include <chrono>
#include <cstring>
#include <future>

#include "engine/draw/PageHeader.h"
#include "kit/Files.h"
#include "kit/Log.h"

namespace {

// Textures that worker threads are loading. Never destroyed, since it must outlive all textures.
std::vector<Texture*>& loading = *new std::vector<Texture*>;

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

Surface wrap(SDL_Surface* surface) { return {surface, SDL_FreeSurface}; }

// Decompresses an atlas page; empty if it is damaged.
Pixels decompress(const PageHeader& header, std::span<const uint8_t> packed) {
    // The sides come from the file, so they are checked before memory is allocated by them; 4096 x
    // 4096 pixels take 64 MiB.
    if (header.width > 4096 || header.height > 4096) return {};
    Pixels pixels{int(header.width), int(header.height)};
    pixels.data = std::make_unique_for_overwrite<uint8_t[]>(pixels.size());
    // ZSTD_decompress returns the bytes written or an error code, which is a huge size_t. One
    // comparison therefore catches broken data and pages that are too short.
    const size_t size = ZSTD_decompress(pixels.data.get(), pixels.size(), packed.data(), packed.size());
    return size == pixels.size() ? std::move(pixels) : Pixels();
}

// Whether a PNG is truncated or names a wrong length, like a damaged download: the PNG reader would never return.
bool isTruncatedPng(std::span<const uint8_t> file) {
    constexpr uint8_t signature[] = {0x89, 'P', 'N', 'G', '\r', '\n', 0x1A, '\n'};
    constexpr size_t chunkOverhead = 12;  // bytes of a chunk's length, name and checksum
    if (file.size() < sizeof signature || !std::equal(std::begin(signature), std::end(signature), file.begin()))
        return false;
    // Steps from chunk to chunk by the length plus 12: a header chunk with 13 bytes of data takes
    // 25.
    for (file = file.subspan(sizeof signature); file.size() >= chunkOverhead;) {
        const size_t length = size_t(file[0]) << 24 | size_t(file[1]) << 16 | size_t(file[2]) << 8 | size_t(file[3]);
        if (std::memcmp(&file[4], "IEND", 4) == 0) return false;
        // The loop condition keeps this subtraction from wrapping, while adding 12 to a huge
        // length could overflow a 32-bit size_t.
        if (length > file.size() - chunkOverhead) return true;
        file = file.subspan(chunkOverhead + length);
    }
    return true;
}

// Whether the header is that of a PNG or JPEG of sensible size: a tiny file can claim gigabytes.
bool hasSensibleSize(std::span<const uint8_t> file) {
    constexpr int maxPixels = 4096;  // along a side
    // A big-endian 16-bit number, or 0 past the end, which makes the checks below fail on short
    // files.
    const auto word = [&](size_t at) { return at + 1 < file.size() ? file[at] << 8 | file[at + 1] : 0; };
    const auto isSide = [](int size) { return size > 0 && size <= maxPixels; };
    // PNG stores width and height as 32-bit numbers at bytes 16 and 20. The upper halves must be
    // 0: a width of 1024 gives word(16) = 0 and word(18) = 1024.
    if (word(0) == 0x8950) return !word(16) && !word(20) && isSide(word(18)) && isSide(word(22));
    if (word(0) != 0xFFD8) return false;
    // A JPEG segment's length counts itself but not the two marker bytes: a segment at 2 with
    // length 16 leads to 20. Each step advances by at least 2, and the 0 past the end stops the
    // loop.
    for (size_t at = 2; word(at) > 0xFF00; at += 2 + size_t(word(at + 2))) {
        const int marker = word(at) & 0xFF;
        // These three markers lie in the range of the frame headers but carry no picture size.
        const bool isFrame = marker >= 0xC0 && marker <= 0xCF && marker != 0xC4 && marker != 0xC8 && marker != 0xCC;
        if (isFrame) return isSide(word(at + 5)) && isSide(word(at + 7));
    }
    return false;
}

// The next mipmap: half the width and height, each pixel the average of four.
Pixels halve(const Pixels& pixels) {
    // An odd last column or row is dropped, so 5 pixels become 2, while a side of 1 stays 1.
    // Averaging works on premultiplied colours, where transparent pixels add no colour of their
    // own.
    Pixels half{std::max(1, pixels.width / 2), std::max(1, pixels.height / 2)};
    half.data = std::make_unique_for_overwrite<uint8_t[]>(half.size());
    const auto* from = reinterpret_cast<const uint32_t*>(pixels.data.get());
    auto* to = reinterpret_cast<uint32_t*>(half.data.get());
    // Along a side of 1 the neighbour is the pixel itself, which keeps the reads inside the image.
    const int right = pixels.width > 1 ? 1 : 0, below = pixels.height > 1 ? pixels.width : 0;
    for (int y = 0; y < half.height; ++y) {
        const uint32_t* four = from + size_t(y) * 2 * size_t(pixels.width);
        for (int x = 0; x < half.width; ++x, four += 2) {
            // Starting at 2 rounds to nearest: 1, 2, 2, 2 sum to 9, and 9 >> 2 is 2. A sum is at
            // most 1022 and can't spill into the channel 16 bits above. The odd pair is shifted
            // back up by 8 less the 2 of the division, hence by 6.
            uint32_t even = 0x00020002, odd = 0x00020002;  // two channels each, with room for their sums
            for (const int next : {0, right, below, below + right}) {
                even += four[next] & 0x00FF00FF;
                odd += four[next] >> 8 & 0x00FF00FF;
            }
            *to++ = (even >> 2 & 0x00FF00FF) | (odd << 6 & 0xFF00FF00);
        }
    }
    return half;
}

// The pixels and their mipmaps, without which fine lines vanish where a picture is drawn much smaller. Pictures above
// `largest` fill the window and get none, unless `wantsMipmaps` is set.
std::vector<Pixels> withMipmaps(Pixels pixels, bool wantsMipmaps) {
    constexpr int largest = 1024;
    // Empty pixels still yield one level, so the result is never an empty vector. With mipmaps the
    // chain goes down to 1 x 1, since OpenGL ES 2 treats a shorter one as incomplete: 64 x 16
    // gives 7 levels.
    wantsMipmaps = pixels && (wantsMipmaps || std::max(pixels.width, pixels.height) <= largest);
    std::vector<Pixels> all;
    all.push_back(std::move(pixels));
    while (wantsMipmaps && std::max(all.back().width, all.back().height) > 1) all.push_back(halve(all.back()));
    return all;
}

// Uploads pixels with their mipmaps. The filter is set first, since the driver allocates memory by it.
unsigned uploadLevels(std::span<const Pixels> levels) {
    unsigned handle = 0;
    glGenTextures(1, &handle);
    glBindTexture(GL_TEXTURE_2D, handle);
    // A mipmap filter on a texture with one level would make it incomplete, and it would be
    // sampled as black.
    const int smaller = levels.size() > 1 ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, smaller);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    for (unsigned edge : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T}) glTexParameteri(GL_TEXTURE_2D, edge, GL_CLAMP_TO_EDGE);
    for (size_t i = 0; i < levels.size(); ++i)
        glTexImage2D(GL_TEXTURE_2D, GLint(i), GL_RGBA, levels[i].width, levels[i].height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                     levels[i].data.get());
    return handle;
}

}  // namespace

// ---- Pixels

Pixels Pixels::blank(int width, int height) {
    // make_unique fills with zeros, so a blank image is transparent black.
    Pixels pixels{width, height, nullptr};
    pixels.data = std::make_unique<uint8_t[]>(pixels.size());
    return pixels;
}

Color4B Pixels::at(int x, int y) const {
    // The caller must keep x and y inside the image.
    const uint8_t* p = &data[(size_t(y) * size_t(width) + size_t(x)) * 4];
    return {p[0], p[1], p[2], p[3]};
}

void Pixels::paste(int x, int y, const Pixels& from, int fromX, int fromY, int copiedWidth, int copiedHeight) {
    // Columns and rows to skip because they lie left of or above either image. Pasting 10 columns
    // at x = -3 skips 3 and fills columns 0 to 6, if both images are wide enough.
    const int before = std::max({0, -x, -fromX}), above = std::max({0, -y, -fromY});
    const int right = std::min({copiedWidth, width - x, from.width - fromX});
    const int below = std::min({copiedHeight, height - y, from.height - fromY});
    for (int row = above; row < below && before < right; ++row) {
        const auto at = [&](const Pixels& pixels, int column, int line) {
            return &pixels.data[(size_t(line + row) * size_t(pixels.width) + size_t(column + before)) * 4];
        };
        // The loop condition guarantees a positive count here. When an image is pasted into
        // itself, the two places mustn't overlap, since memcpy doesn't allow that.
        std::memcpy(at(*this, x, y), at(from, fromX, fromY), size_t(right - before) * 4);
    }
}

Pixels Pixels::decode(std::span<const uint8_t> file, const std::string& name) {
    PageHeader header{.magic = 0};
    if (file.size() >= sizeof header) std::memcpy(&header, file.data(), sizeof header);
    // Atlas pages are returned as stored, so they must already be premultiplied, unlike the PNG
    // and JPEG pixels below.
    if (header.magic == PageHeader::Magic) {
        Pixels page = decompress(header, file.subspan(sizeof header));
        if (!page) Log::error("%s is a damaged atlas page", name.c_str());
        return page;
    }

    if (isTruncatedPng(file) || !hasSensibleSize(file)) {
        Log::error("can't read the picture %s: it is damaged, too large, or neither PNG nor JPEG", name.c_str());
        return {};
    }
    // The 1 makes SDL_image close the stream, even on failure.
    Surface read = wrap(IMG_Load_RW(SDL_RWFromConstMem(file.data(), int(file.size())), 1));
    // RGBA32 means the byte order R, G, B, A on every platform, as GL_RGBA with bytes expects.
    const Surface surface = wrap(read ? SDL_ConvertSurfaceFormat(read.get(), SDL_PIXELFORMAT_RGBA32, 0) : nullptr);
    if (!surface) {
        Log::error("can't read the picture %s: %s", name.c_str(), SDL_GetError());
        return {};
    }
    Pixels pixels = blank(surface->w, surface->h);
    const size_t row = size_t(pixels.width) * 4;
    for (int y = 0; y < pixels.height; ++y) {
        // SDL may pad its rows, so the source advances by its pitch, while rows of Pixels are
        // packed.
        const uint8_t* from = static_cast<const uint8_t*>(surface->pixels) + size_t(y) * size_t(surface->pitch);
        uint8_t* to = &pixels.data[size_t(y) * row];
        for (size_t x = 0; x < row; x += 4) {
            const unsigned alpha = from[x + 3];
            // Premultiplies, rounded to nearest: 200 at alpha 128 becomes 100, and alpha 255
            // leaves the value as it is.
            for (size_t i = x; i < x + 3; ++i) to[i] = uint8_t((from[i] * alpha + 127) / 255);
            to[x + 3] = uint8_t(alpha);
        }
    }
    return pixels;
}

Pixels Pixels::load(const std::string& path) {
    const std::string file = Files::read(path);
    return decode({reinterpret_cast<const uint8_t*>(file.data()), file.size()}, path);
}

Pixels Pixels::readFramebuffer(int left, int bottom, int width, int height) {
    // OpenGL delivers the bottom row first, so the rows are copied in reverse: of three rows, row
    // 0 comes from row 2.
    Pixels upsideDown = blank(width, height), pixels = blank(width, height);
    glReadPixels(left, bottom, width, height, GL_RGBA, GL_UNSIGNED_BYTE, upsideDown.data.get());
    const size_t row = size_t(width) * 4;
    for (size_t y = 0; y < size_t(height); ++y) {
        std::memcpy(&pixels.data[y * row], &upsideDown.data[(size_t(height) - 1 - y) * row], row);
    }
    return pixels;
}

bool Pixels::savePng(const std::string& path) const { return save(path, IMG_SavePNG); }

bool Pixels::saveJpg(const std::string& path) const {
    return save(path, [](SDL_Surface* surface, const char* file) { return IMG_SaveJPG(surface, file, 90); });
}

bool Pixels::save(const std::string& path, int (*write)(SDL_Surface*, const char*)) const {
    Pixels plain = blank(width, height);
    for (size_t i = 0; i < plain.size(); i += 4) {
        const unsigned alpha = data[i + 3];
        // Divides the alpha out again, as image files hold plain colours: 100 at alpha 128 becomes
        // 199. Alpha 0 keeps the zeros of blank() and avoids a division by zero; the limit catches
        // channels brighter than their alpha.
        for (size_t c = i; c < i + 3 && alpha; ++c) plain.data[c] = uint8_t(std::min(255u, data[c] * 255 / alpha));
        plain.data[i + 3] = uint8_t(alpha);
    }
    // The surface only borrows these pixels, so `plain` must live until the file is written.
    const Surface surface = wrap(
        SDL_CreateRGBSurfaceWithFormatFrom(plain.data.get(), width, height, 32, width * 4, SDL_PIXELFORMAT_RGBA32));
    if (surface && write(surface.get(), path.c_str()) == 0) return true;
    Log::error("can't write %s: %s", path.c_str(), SDL_GetError());
    return false;
}

// ---- Texture

struct Texture::LoadJob {
    std::future<std::vector<Pixels>> levels;
};

// Defined here because the header only declares LoadJob, and a unique_ptr needs the complete type
// to destroy it.
Texture::Texture() = default;

bool Texture::init(const Pixels& pixels, Source reload) {
    if (!pixels.width) return false;
    width = pixels.width;
    height = pixels.height;
    load = std::move(reload);
    upload(pixels);
    return true;
}

// Nothing is loaded yet, so the size has to be given. The handle's context stays 0, which is never
// current, as contexts count from 1.
bool Texture::init(int wide, int high, Source source, bool mipmaps) {
    width = wide;
    height = high;
    load = std::move(source);
    wantsMipmaps = mipmaps;
    return true;
}

Texture::~Texture() {
    // The list holds plain pointers, so one left behind would dangle.
    std::erase(loading, this);
    ++changes;  // a new texture at the same address would look unchanged to Canvas::hasChanged()
    // A handle of an earlier context is gone with it, and its number may now belong to another
    // texture.
    if (handleContext == context) glDeleteTextures(1, &handle);
}

// Starting a thread takes longer than loading a small page.
void Texture::preload() {
    const bool isSmall = width * height < 300 * 300;
    if (isSmall || !load || handleContext == context || loadJob) return;
    // The worker gets copies of the source and the flag, so it doesn't touch the texture. The
    // source itself must be able to run on another thread.
    const auto work = [load = load, wantsMipmaps = wantsMipmaps] { return withMipmaps(load(), wantsMipmaps); };
    loadJob.reset(new LoadJob{std::async(std::launch::async, work)});
    loading.push_back(this);
}

bool Texture::isLoading() const {
    return loadJob && loadJob->levels.wait_for(std::chrono::seconds(0)) != std::future_status::ready;
}

void Texture::uploadPreloaded() {
    // Finds the first texture whose worker is done, so getHandle() needn't wait. That call also
    // removes it from the list, which invalidates the iterator.
    const auto loaded = std::ranges::find_if_not(loading, &Texture::isLoading);
    if (loaded != loading.end()) (*loaded)->getHandle();
}

unsigned Texture::getHandle() {
    if (handleContext == context) return handle;
    std::erase(loading, this);
    // If the worker is still busy, get() blocks until it is done. A future yields its result only
    // once, so the job is dropped right after.
    const std::vector<Pixels> levels =
        loadJob ? loadJob->levels.get() : withMipmaps(load ? load() : Pixels(), wantsMipmaps);
    loadJob = nullptr;
    // A single level is a large picture, one of 1 x 1, or an empty one from a missing source or
    // failed load, which upload() handles.
    if (levels.size() == 1) {
        upload(levels[0]);
    } else {
        handle = uploadLevels(levels);
        handleContext = context;
        ++changes;
    }
    return handle;
}

void Texture::upload(const Pixels& pixels) {
    // One transparent pixel replaces an empty image, so the texture has a valid handle and loading
    // isn't tried again at every draw. The width and height reported to callers stay as they were.
    if (!pixels.width) return upload(Pixels::blank(1, 1));
    handleContext = context;
    handle = uploadLevels({&pixels, 1});
    ++changes;
}

void Texture::update(int x, int y, const Pixels& part) {
    // getHandle() may first have to load the whole texture. After a change of context only the
    // source's pixels return, so parts updated here are lost unless the source includes them.
    glBindTexture(GL_TEXTURE_2D, getHandle());
    ++changes;
    // The part must lie fully inside the texture: OpenGL rejects it otherwise instead of clipping.
    glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, part.width, part.height, GL_RGBA, GL_UNSIGNED_BYTE, part.data.get());
}
