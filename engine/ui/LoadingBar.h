#pragma once

#include "engine/ui/ImageView.h"

namespace ui {

// Shows a share of its picture, from the left.
class LoadingBar : public ImageView {
public:
    static RefPtr<LoadingBar> create() { return make<LoadingBar>(); }

    float getPercent() const { return percent; }
    void setPercent(float newPercent);
    // Stands behind, larger than the bar by as much as its picture is larger than the bar's.
    void setGroundPicture(const std::string& name);

    void draw(Canvas& canvas, const Transform& toWorld, float alpha) override;

private:
    RefPtr<Picture> ground;
    float percent = 100;
};

}  // namespace ui
