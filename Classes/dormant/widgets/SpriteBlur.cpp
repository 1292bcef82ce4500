/*
 * Draws a sprite through a blur shader. Both ways to create one end in initWithTexture(), which
 * loads the shader, hands it the settings and attaches it. If the texture, picture or shader can't
 * be had, initialisation fails and createWithTexture() returns null.
 */
#include "dormant/widgets/SpriteBlur.h"

#include "kit/Files.h"

RefPtr<SpriteBlur> SpriteBlur::createWithTexture(Texture* texture) {
    if (!texture) return nullptr;
    const Size whole{float(texture->getPixelsWide()), float(texture->getPixelsHigh())};
    RefPtr<SpriteBlur> sprite = make<SpriteBlur>();
    return sprite->initWithTexture(texture, {{}, whole}) ? sprite : nullptr;
}

// Copies the picture to its own texture: on an atlas page, neighbouring pictures would bleed into the blur.
bool SpriteBlur::init(const std::string& path) {
    const RefPtr<Picture> picture = Picture::find(path);
    if (!picture) return false;
    const Size size = picture->getSize();
    const RefPtr<Texture> texture = Canvas::renderToTexture(size, [&](Canvas& canvas, const Transform& toPaper) {
        canvas.picture(*picture, toPaper, size, Canvas::colour({}, 1));
    });
    return initWithTexture(texture, {{}, size});
}

bool SpriteBlur::initWithTexture(Texture* texture, const Rect& part) {
    if (!Sprite::initWithTexture(texture, part)) return false;
    blur = Shader::create(Files::read("Shaders/Blur.fsh"));
    if (!blur) return false;
    // Takes the size of the whole texture, even if the sprite shows only a part of it.
    blur->set("resolution", Vec2{float(texture->getPixelsWide()), float(texture->getPixelsHigh())});
    // The setters write to the shader, so they must come after its creation; here they pass on the
    // stored values, at first 12 and 6.
    setBlurRadius(blurRadius);
    setBlurSampleNum(sampleNum);
    setShader(blur);
    return true;
}

void SpriteBlur::setBlurRadius(float radius) {
    blurRadius = radius;
    blur->set("blurRadius", radius);
}

void SpriteBlur::setBlurSampleNum(float count) {
    sampleNum = count;
    blur->set("sampleNum", count);
}
