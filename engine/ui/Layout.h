#pragma once

#include <string>

#include "engine/ui/Widget.h"

class Picture;

namespace ui {

// A panel: a container with an optional background, colour or picture, that may clip its children.
class Layout : public Widget {
public:
    static RefPtr<Layout> create() { return make<Layout>(); }

    // The colour's opacity doesn't affect the children; 0 for no colour.
    void setBackgroundColor(Color3B fill, uint8_t fillOpacity = 255);
    void setBackgroundOpacity(uint8_t fillOpacity) { backgroundOpacity = fillOpacity; }
    void setBackgroundPicture(const std::string& name);
    void setBackgroundPicture(Picture* newPicture);

    // Clips the children to this node's area, also when it is rotated. Touches outside don't reach them either.
    void setClippingEnabled(bool on) { isClipping = on; }
    bool isClippingEnabled() const { return isClipping; }

    bool acceptsTouchAt(Vec2 world) const override;
    void visit(Canvas& canvas, const Transform& parentToWorld, float parentAlpha) override;
    void draw(Canvas& canvas, const Transform& toWorld, float alpha) override;

private:
    RefPtr<Picture> picture;
    Color3B background;
    uint8_t backgroundOpacity = 0;
    bool isClipping = false;
};

}  // namespace ui
