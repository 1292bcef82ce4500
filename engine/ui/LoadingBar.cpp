#include "engine/ui/LoadingBar.h"

#include <algorithm>

#include "engine/draw/Canvas.h"
#include "engine/draw/Picture.h"

namespace ui {

void LoadingBar::setPercent(float newPercent) { percent = std::clamp(newPercent, 0.0f, 100.0f); }

void LoadingBar::setBackgroundPicture(const std::string& name) { background = Picture::find(name); }

void LoadingBar::draw(Canvas& canvas, const Transform& toWorld, float alpha) {
    const Size size = getContentSize();
    if (background && getPicture()) {
        const Size own = getPicture()->getSize(), full = background->getSize();
        const Size margins{full.width - own.width, full.height - own.height};
        canvas.picture(*background, toWorld * Transform::translation({-margins.width / 2, -margins.height / 2}),
                       {size.width + margins.width, size.height + margins.height}, Canvas::colour({}, alpha));
    }
    if (percent <= 0) return;
    if (percent >= 100) return ImageView::draw(canvas, toWorld, alpha);
    canvas.pushClip({{}, {size.width * percent / 100, size.height}}, toWorld);
    ImageView::draw(canvas, toWorld, alpha);
    canvas.popClip();
}

}  // namespace ui
