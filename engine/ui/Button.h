#pragma once

#include <string>

#include "engine/ui/Text.h"

class Picture;

namespace ui {

// A push button. While pressed it grows and shows its pressed picture, if any. That picture's face lies lower: caption
// and children move down with it. This only affects the drawing; scale and position stay free for actions.
class Button : public Widget {
public:
    static RefPtr<Button> create() { return make<Button>(); }
    // One picture for all states.
    static RefPtr<Button> create(const std::string& picture);
    bool init() override;

    // An unknown name keeps the old picture; "" removes it, and the normal picture is shown instead.
    void setPictures(const std::string& normal, const std::string& pressed = {}, const std::string& disabled = {});
    void setNormalPicture(const std::string& name);
    void setPressedPicture(const std::string& name);
    void setDisabledPicture(const std::string& name);
    // From then on, every picture is scaled to this size.
    void setContentSize(Size size) override;

    // Growth while pressed, as a share of the size; 0 for none.
    void setZoomScale(float growth) { zoom = growth; }
    float getZoomScale() const { return zoom; }

    // The caption is centred, then moved by the shift. It is created on first use.
    Text& getCaption();
    bool hasCaption() const { return caption; }
    void setCaptionShift(Vec2 offset) { captionShift = offset; }
    void setTitleText(const std::string& text) { getCaption().setString(text); }
    std::string getTitleText() const { return caption ? caption->getString() : std::string(); }

    void visit(Canvas& canvas, const Transform& parentToWorld, float parentAlpha) override;
    void draw(Canvas& canvas, const Transform& toWorld, float alpha) override;

protected:
    void onHighlight(bool on) override;

private:
    void replace(RefPtr<Picture>& picture, const std::string& name);
    bool showsPressedPicture() const;
    // Progress of the press animation: 0 released, 1 fully pressed.
    float getPressProgress(bool down) const;

    RefPtr<Picture> normal, pressed, disabled;
    RefPtr<Text> caption;
    TextLayout disabledCaption;
    Vec2 captionShift;
    float zoom = 0.1f;
    float pressBefore = 0;
    double pressChanged = 0;
    bool hasFixedSize = false;
};

}  // namespace ui
