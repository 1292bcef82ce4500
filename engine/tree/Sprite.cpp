/*
 * Draws one picture stretched over the node's content size; the ways of setting a picture all end
 * in setPicture(), which also resizes the node.
 */
#include "engine/tree/Sprite.h"

bool Sprite::init() {
    setAnchorPoint({0.5f, 0.5f});
    return Node::init();
}

bool Sprite::init(const std::string& name) {
    setPicture(Picture::find(name));
    return init();
}

bool Sprite::init(Picture* newPicture) {
    // Null is refused before init() runs, so creation fails here, while an unknown name still
    // gives an empty sprite.
    if (!newPicture || !init()) return false;
    setPicture(newPicture);
    return true;
}

bool Sprite::initWithTexture(Texture* texture, const Rect& part) {
    const RefPtr<Picture> whole = Picture::create(texture);
    return whole && init(whole->crop(part));
}

void Sprite::setPicture(Picture* newPicture) {
    if (!newPicture) return;
    picture = newPicture;
    setContentSize(picture->getSize());
}

void Sprite::draw(Canvas& canvas, const Transform& toWorld, float alpha) {
    if (picture) canvas.picture(*picture, toWorld, getContentSize(), Canvas::colour(getColor(), alpha), blend, shader);
}
