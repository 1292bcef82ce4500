#pragma once

#include "engine/ui/ImageView.h"

namespace ui {

// A knob on a track, from 0 to 100 percent. The node's picture is the track; the knob's centre moves from edge to edge.
class Slider : public ImageView {
public:
    enum EventType { PercentChanged = 0 };

    static RefPtr<Slider> create() { return make<Slider>(); }
    bool init() override;

    float getPercent() const { return percent; }
    // Sends no event: only changes by the player do.
    void setPercent(float newPercent);
    void setKnobPicture(const std::string& name);

    void setEnabled(bool on) override;
    // Includes the parts of the knob outside the track.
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
