#pragma once

#include <string>

#include "engine/ui/Widget.h"

class Picture;

namespace ui {

// Shows a picture in a size of its own: once setContentSize() was called, every later picture is shown in that size.
class ImageView : public Widget {
public:
    static RefPtr<ImageView> create() { return make<ImageView>(); }
    static RefPtr<ImageView> create(const std::string& picture);
    bool init() override;

    // A missing picture leaves the old one.
    void setPicture(const std::string& name) override;
    void setPicture(Picture* newPicture);
    Picture* getPicture() const { return picture; }
    void setContentSize(Size size) override;
    void setGrey(bool on) { grey = on; }

    void draw(Canvas& canvas, const Transform& toWorld, float alpha) override;

private:
    RefPtr<Picture> picture;
    bool sized = false, grey = false;
};

}  // namespace ui
