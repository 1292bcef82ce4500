#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "engine/draw/Texture.h"

// A picture as the game knows it: an area of a texture with a size in points. What is packaged lies on shared pages,
// which are loaded by workers from the moment on when the first of their pictures is wanted.
class Picture : public Ref {
public:
    struct Insets {
        float top = 0, right = 0, bottom = 0, left = 0;
        explicit operator bool() const { return top || right || bottom || left; }
    };

    // By package path or bare name, or else a loose file such as a download; null, with a log line, when there is none.
    static RefPtr<Picture> find(const std::string& name);
    // The same without the log line.
    static RefPtr<Picture> findIfThere(const std::string& name);
    static RefPtr<Picture> create(Texture* texture, float pixelsPerPoint = 1);
    // A part of another picture, in its points from the upper left corner.
    RefPtr<Picture> cut(const Rect& area) const;

    // Copies pictures side by side onto one texture: what is made of all of them is drawn in one call. A worker loads
    // it; what can't be loaded again is left out.
    using Copies = std::unordered_map<const Picture*, RefPtr<Picture>>;
    static Copies gather(const std::vector<const Picture*>& pictures);

    // Drops the pages that nobody holds, unless they are still being loaded.
    static void removeUnused();

    Texture& getTexture() const { return *texture; }
    Size getSize() const { return size; }
    const Insets& getInsets() const { return insets; }
    const std::string& getName() const { return name; }

    // What is drawn of it: a rectangle in points (clear margins are cut off) and its place on the texture, 0 to 1,
    // y running down.
    const Rect& getDrawn() const { return drawn; }
    const Rect& getPlace() const { return place; }

private:
    friend class PictureIndex;

    std::string name;
    RefPtr<Texture> texture;
    Size size;
    Insets insets;
    Rect drawn, place;
};
