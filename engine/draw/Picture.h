#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "engine/draw/Texture.h"

// An area of a texture, with a size in points. Packaged pictures share atlas pages; a large page starts to load in the
// background when one of its pictures is looked up.
class Picture : public Ref {
public:
    struct Insets {
        float top = 0, right = 0, bottom = 0, left = 0;
        explicit operator bool() const { return top || right || bottom || left; }
    };

    // Finds a packaged picture by its path, an icon also by its file name, or else a loose file. Null, with an error in
    // the log, if it is missing or damaged.
    static RefPtr<Picture> find(const std::string& name);
    // The same, but a missing picture isn't an error.
    static RefPtr<Picture> findOptional(const std::string& name);
    static RefPtr<Picture> create(Texture* texture, float pixelsPerPoint = 1);
    // A part of this picture. `area` is in points from the upper left corner.
    RefPtr<Picture> crop(const Rect& area) const;

    // Copies pictures onto one texture, so that a figure made of them takes one draw call. Leaves out pictures that
    // don't fit, or whose pixels can't be loaded again.
    using Copies = std::unordered_map<const Picture*, RefPtr<Picture>>;
    static Copies makeAtlas(const std::vector<const Picture*>& pictures);

    // Frees unreferenced pictures and pages, except pages that are still loading.
    static void removeUnused();

    Texture& getTexture() const { return *texture; }
    Size getSize() const { return size; }
    const Insets& getInsets() const { return insets; }
    const std::string& getName() const { return name; }

    // The part inside the transparent margins: in points, and in texture coordinates with y down.
    const Rect& getVisibleArea() const { return visibleArea; }
    const Rect& getTexCoords() const { return texCoords; }

private:
    friend class PictureIndex;

    std::string name;
    RefPtr<Texture> texture;
    Size size;
    Insets insets;
    Rect visibleArea, texCoords;
};
