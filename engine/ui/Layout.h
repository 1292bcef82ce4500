#pragma once

#include <string>

#include "engine/ui/Widget.h"

class Picture;

namespace ui {

// An area that holds others. It may have a coloured ground or a picture, and may clip what it holds.
class Layout : public Widget {
public:
    static RefPtr<Layout> create() { return make<Layout>(); }

    // The ground has an opacity of its own, so that what stands on it stays as it is; 0 for no ground.
    void setBackgroundColor(Color3B fill, uint8_t fillOpacity = 255);
    void setBackgroundOpacity(uint8_t fillOpacity) { groundOpacity = fillOpacity; }
    void setBackgroundPicture(const std::string& name);
    void setBackgroundPicture(Picture* newPicture);

    // Along the own edges, also when turned. Touches outside don't reach the children either.
    void setClippingEnabled(bool on) { clips = on; }
    bool isClippingEnabled() const { return clips; }

    bool reaches(Vec2 world) const override;
    void visit(Canvas& canvas, const Transform& parentToWorld, float parentAlpha) override;
    void draw(Canvas& canvas, const Transform& toWorld, float alpha) override;

private:
    RefPtr<Picture> picture;
    Color3B ground;
    uint8_t groundOpacity = 0;
    bool clips = false;
};

}  // namespace ui
