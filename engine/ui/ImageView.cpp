/*
 * Draws one picture over the widget's content size, in grey through a shader if asked; pictures
 * set the size until a caller fixes it.
 */
#include "engine/ui/ImageView.h"

#include "engine/draw/Canvas.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Shader.h"

namespace ui {

RefPtr<ImageView> ImageView::create(const std::string& picture) {
    const RefPtr<ImageView> view = create();
    view->setPicture(picture);
    return view;
}

bool ImageView::init() {
    setAnchorPoint({0.5f, 0.5f});
    return Widget::init();
}

void ImageView::setPicture(const std::string& name) { setPicture(Picture::find(name)); }

void ImageView::setPicture(Picture* newPicture) {
    if (!newPicture) return;
    picture = newPicture;
    // The base version leaves hasFixedSize alone; through the override, the first picture would
    // fix the size for all later ones.
    if (!hasFixedSize) Widget::setContentSize(picture->getSize());
}

void ImageView::setContentSize(Size size) {
    // Nothing clears this flag, so even setting the present size ends the sizing by picture.
    hasFixedSize = true;
    Widget::setContentSize(size);
}

void ImageView::draw(Canvas& canvas, const Transform& toWorld, float alpha) {
    if (!picture) return;
    canvas.picture(*picture, toWorld, getContentSize(), Canvas::colour(getColor(), alpha), Blend::Normal,
                   grey ? &Shader::grey() : nullptr);
}

}  // namespace ui
