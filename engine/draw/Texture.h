#pragma once

#include <cstdint>
#include <span>
#include <string>

#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"

// Pixels in the memory of the machine: red, green, blue and alpha, the colours premultiplied.
struct Pixels {
    int width = 0, height = 0;
    std::unique_ptr<uint8_t[]> data;

    explicit operator bool() const { return bool(data); }
    // Any of the picture formats, recognised by its content; nothing when it is broken. Works on every thread.
    static Pixels decode(std::span<const uint8_t> file, const std::string& name);
    static Pixels load(const std::string& path);
};

// A picture in the memory of the graphics card.
class Texture : public Ref {
public:
    ~Texture() override;
    static RefPtr<Texture> create(const Pixels& pixels) { return make<Texture>(pixels); }
    bool init(const Pixels& pixels);
    // Replaces a part, rows from the top.
    void update(int x, int y, const Pixels& part);

    unsigned getHandle() const { return handle; }
    int getPixelsWide() const { return width; }
    int getPixelsHigh() const { return height; }

private:
    unsigned handle = 0;
    int width = 0, height = 0;
};
