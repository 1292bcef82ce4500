#pragma once

#include "engine/draw/Picture.h"
#include "engine/tree/Node.h"

// A progress bar: shows a part of a picture that grows with a percentage.
class ProgressTimer : public Node {
public:
    static RefPtr<ProgressTimer> create(Picture* picture) { return make<ProgressTimer>(picture); }
    bool init(Picture* newPicture);

    float getPercentage() const { return percentage; }
    // Clamped to 0 to 100.
    void setPercentage(float newPercentage);
    // The point from which the part grows, in shares of the picture's size.
    void setMidpoint(Vec2 share);
    // How much of the width and height depends on the percentage: (0, 1) fills upwards from a midpoint at the bottom.
    void setBarChangeRate(Vec2 share);

    void draw(Canvas& canvas, const Transform& toWorld, float alpha) override;

private:
    void updateVisiblePart();

    RefPtr<Picture> picture, visiblePart;
    Vec2 visibleOrigin;  // lower left corner of the shown part
    float percentage = 0;
    Vec2 midpoint{0.5f, 0.5f}, changeRate{1, 1};
};
