#pragma once

#include <string>

#include "engine/ui/Text.h"

class Picture;

namespace ui {

// A picture that answers the finger: it grows, or shows its pressed picture, whose face lies lower and takes the
// caption and everything else on the button along. Both are looks only; the node's own scale and place stay free for
// actions.
class Button : public Widget {
public:
    static RefPtr<Button> create() { return make<Button>(); }
    // One picture for all looks.
    static RefPtr<Button> create(const std::string& picture);
    bool init() override;

    // Each may be replaced at any time. A missing picture leaves the old one; "" is none, and shows the normal one.
    void setPictures(const std::string& normal, const std::string& pressed = {}, const std::string& disabled = {});
    void setNormalPicture(const std::string& name);
    void setPressedPicture(const std::string& name);
    void setDisabledPicture(const std::string& name);
    // Once set, every later picture is shown in this size.
    void setContentSize(Size size) override;

    // How much the button grows while it is pressed, 0 for not at all.
    void setZoomScale(float more) { zoom = more; }
    float getZoomScale() const { return zoom; }

    // The caption stands in the middle, moved by the shift. It is made when first asked for.
    Text& getCaption();
    bool hasCaption() const { return caption; }
    void setCaptionShift(Vec2 way) { captionShift = way; }
    void setTitleText(const std::string& text) { getCaption().setString(text); }
    std::string getTitleText() const { return caption ? caption->getString() : std::string(); }

    void visit(Canvas& canvas, const Transform& parentToWorld, float parentAlpha) override;
    void draw(Canvas& canvas, const Transform& toWorld, float alpha) override;

protected:
    void onHighlight(bool on) override;

private:
    void replace(RefPtr<Picture>& picture, const std::string& name);
    bool isSunk() const;
    // How far the button has grown on its way to being pressed or free, 0 to 1.
    float getPress(bool down) const;

    RefPtr<Picture> normal, pressed, disabled;
    RefPtr<Text> caption;
    Words disabledCaption;
    Vec2 captionShift;
    float zoom = 0.1f;
    float pressBefore = 0;
    double pressChanged = 0;
    bool sized = false;
};

}  // namespace ui
