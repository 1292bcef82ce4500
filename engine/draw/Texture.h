#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <span>
#include <string>

#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"

struct SDL_Surface;

// Pixels in the memory of the machine, rows from the top: red, green, blue and alpha, the colours premultiplied.
struct Pixels {
    int width = 0, height = 0;
    std::unique_ptr<uint8_t[]> data;

    static Pixels blank(int width, int height);
    explicit operator bool() const { return bool(data); }
    size_t size() const { return size_t(width) * size_t(height) * 4; }
    Color4B at(int x, int y) const;
    // Copies a part of others here. What lies outside of either is left out.
    void paste(int x, int y, const Pixels& from, int left, int top, int wide, int high);

    // Any of the picture formats, recognised by its content; nothing, with a log line, when it is broken.
    // Works on every thread.
    static Pixels decode(std::span<const uint8_t> file, const std::string& name);
    static Pixels load(const std::string& path);
    // What the graphics context has drawn there; left and bottom count from the lower left corner.
    static Pixels ofScreen(int left, int bottom, int width, int height);
    bool savePng(const std::string& path) const;
    bool saveJpg(const std::string& path) const;

private:
    bool save(const std::string& path, int (*write)(SDL_Surface*, const char*)) const;
};

using Image = Pixels;  // as the game calls them

// A picture in the memory of the graphics card.
class Texture : public Ref {
public:
    using Source = std::function<Pixels()>;

    Texture();
    ~Texture() override;
    static RefPtr<Texture> create(const Pixels& pixels, Source again = {}) {
        return make<Texture>(pixels, std::move(again));
    }
    bool init(const Pixels& pixels, Source again = {});
    // Its pixels are loaded when it is drawn, or ahead by a worker. What is shown much smaller than drawn should say so
    // where it is as large as the window.
    static RefPtr<Texture> create(int width, int height, Source load, bool isShrunk = false) {
        return make<Texture>(width, height, std::move(load), isShrunk);
    }
    bool init(int wide, int high, Source load, bool shrunk);
    void loadAhead();
    bool isLoading() const;  // the worker is still busy, and who drops the texture waits for him
    const Source& getSource() const { return load; }  // empty when its pixels can't be loaded again
    // Hands one that is loaded to the graphics card before it is drawn. Once a picture: a screen needs many at a time.
    static void sendAhead();

    // Replaces a part, rows from the top.
    void update(int x, int y, const Pixels& part);

    unsigned getHandle();
    int getPixelsWide() const { return width; }
    int getPixelsHigh() const { return height; }

    // A new graphics context knows none of the old textures. Those that have a source load their pixels again.
    static void beginContext() { ++context; }
    static int currentContext() { return context; }

    // Grows whenever anything that is drawn may look different though it lies where it lay.
    static inline int changes = 0;

private:
    void upload(const Pixels& pixels);

    unsigned handle = 0;
    int madeIn = 0;  // the context to which the handle belongs
    int width = 0, height = 0;
    Source load;
    bool isShrunk = false;
    struct Coming;
    std::unique_ptr<Coming> coming;  // while a worker loads the pixels

    static inline int context = 1;
};
