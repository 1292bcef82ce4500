#pragma once

#include "engine/ui/ImageView.h"

namespace ui {

// A progress bar: shows the left part of its picture, up to the percentage.
class LoadingBar : public ImageView {
public:
    static RefPtr<LoadingBar> create() { return make<LoadingBar>(); }

    float getPercent() const { return percent; }
    void setPercent(float newPercent);
    // Sets the background. Its margin around the bar keeps its width when the bar is resized.
    void setBackgroundPicture(const std::string& name);

    void draw(Canvas& canvas, const Transform& toWorld, float alpha) override;

private:
    RefPtr<Picture> background;
    float percent = 100;
};

}  // namespace ui
