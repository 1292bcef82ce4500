#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <span>
#include <string>

#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"

struct SDL_Surface;

// An image in main memory: premultiplied RGBA, rows from the top.
struct Pixels {
    int width = 0, height = 0;
    std::unique_ptr<uint8_t[]> data;

    static Pixels blank(int width, int height);
    explicit operator bool() const { return bool(data); }
    size_t size() const { return size_t(width) * size_t(height) * 4; }
    Color4B at(int x, int y) const;
    // Copies a part of another image to this place, clipped to both.
    void paste(int x, int y, const Pixels& from, int fromX, int fromY, int copiedWidth, int copiedHeight);

    // Reads an atlas page, PNG or JPEG, recognised by its content. Empty, with an error in the log, if it is damaged.
    // Thread-safe.
    static Pixels decode(std::span<const uint8_t> file, const std::string& name);
    static Pixels load(const std::string& path);
    // Reads back the framebuffer; left and bottom count from the lower left corner.
    static Pixels readFramebuffer(int left, int bottom, int width, int height);
    bool savePng(const std::string& path) const;
    bool saveJpg(const std::string& path) const;

private:
    bool save(const std::string& path, int (*write)(SDL_Surface*, const char*)) const;
};

using Image = Pixels;  // the name in game code

// An image in the memory of the graphics card.
class Texture : public Ref {
public:
    using Source = std::function<Pixels()>;

    Texture();
    ~Texture() override;
    static RefPtr<Texture> create(const Pixels& pixels, Source reload = {}) {
        return make<Texture>(pixels, std::move(reload));
    }
    bool init(const Pixels& pixels, Source reload = {});
    // Lazy: the pixels are loaded at the first draw, or before it by preload(). Textures of up to 1024 pixels a side
    // get mipmaps; larger ones only with `wantsMipmaps`.
    static RefPtr<Texture> create(int width, int height, Source load, bool wantsMipmaps = false) {
        return make<Texture>(width, height, std::move(load), wantsMipmaps);
    }
    bool init(int wide, int high, Source load, bool mipmaps);
    // Loads the pixels on a worker thread. Does nothing for small textures.
    void preload();
    bool isLoading() const;  // by a worker; destroying the texture then blocks until that is done
    const Source& getSource() const { return load; }  // empty when its pixels can't be loaded again
    // Once a frame: uploads one loaded texture before it is drawn, so that a new screen needn't upload all at once.
    static void uploadPreloaded();

    // Replaces a part; y counts from the top.
    void update(int x, int y, const Pixels& part);

    unsigned getHandle();
    int getPixelsWide() const { return width; }
    int getPixelsHigh() const { return height; }

    // Invalidates all textures for a new graphics context. Those that have a source load their pixels again.
    static void beginContext() { ++context; }
    static int currentContext() { return context; }

    // Counts changes of textures and uniforms, which the triangles of a frame don't show. See Canvas::hasChanged().
    static inline int changes = 0;

private:
    void upload(const Pixels& pixels);

    unsigned handle = 0;
    int handleContext = 0;  // the context to which the handle belongs
    int width = 0, height = 0;
    Source load;
    bool wantsMipmaps = false;
    struct LoadJob;
    std::unique_ptr<LoadJob> loadJob;  // while a worker loads the pixels

    static inline int context = 1;
};
