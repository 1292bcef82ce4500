#pragma once

#include "engine/draw/Picture.h"
#include "engine/tree/Node.h"

// Shows a part of a picture that grows with a percentage.
class ProgressTimer : public Node {
public:
    static RefPtr<ProgressTimer> create(Picture* picture) { return make<ProgressTimer>(picture); }
    bool init(Picture* newPicture);

    float getPercentage() const { return percentage; }
    // Kept within 0 to 100.
    void setPercentage(float newPercentage);
    // The place, in shares of the picture, from which it grows.
    void setMidpoint(Vec2 share);
    // How much of the width and of the height grows: (0, 1) fills upwards from a midpoint at the lower edge.
    void setBarChangeRate(Vec2 share);

    void draw(Canvas& canvas, const Transform& toWorld, float alpha) override;

private:
    void cut();

    RefPtr<Picture> picture, seen;
    Vec2 at;  // of what is seen
    float percentage = 0;
    Vec2 midpoint{0.5f, 0.5f}, changeRate{1, 1};
};
