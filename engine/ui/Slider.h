#pragma once

#include "engine/ui/ImageView.h"

namespace ui {

// A knob on a track, from 0 to 100 percent. Its picture is the track; the knob's middle runs from edge to edge.
class Slider : public ImageView {
public:
    enum EventType { PercentChanged = 0 };

    static RefPtr<Slider> create() { return make<Slider>(); }
    bool init() override;

    float getPercent() const { return percent; }
    // Without an event: those are for the player's changes.
    void setPercent(float newPercent);
    void setKnobPicture(const std::string& name);

    void setEnabled(bool on) override;
    // The knob can be taken where it stands out over the track.
    bool hitTest(Vec2 world) const override;
    void draw(Canvas& canvas, const Transform& toWorld, float alpha) override;

protected:
    void onTouch(Touch& touch, TouchPhase phase) override;

private:
    Rect getKnob() const;

    RefPtr<Picture> knob;
    float percent = 100;
    float grip = 0;  // from the knob's middle to the finger
};

}  // namespace ui
