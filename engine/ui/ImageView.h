#pragma once

#include <string>

#include "engine/ui/Widget.h"

class Picture;

namespace ui {

// Shows a picture in its own size. After setContentSize(), this and all later pictures are scaled to that size.
class ImageView : public Widget {
public:
    static RefPtr<ImageView> create() { return make<ImageView>(); }
    static RefPtr<ImageView> create(const std::string& picture);
    bool init() override;

    // Keeps the old picture when the new one isn't found.
    void setPicture(const std::string& name) override;
    void setPicture(Picture* newPicture);
    Picture* getPicture() const { return picture; }
    void setContentSize(Size size) override;
    void setGrey(bool on) { grey = on; }

    void draw(Canvas& canvas, const Transform& toWorld, float alpha) override;

private:
    RefPtr<Picture> picture;
    bool hasFixedSize = false, grey = false;
};

}  // namespace ui
