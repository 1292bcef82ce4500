#pragma once

#include "engine/tree/Sprite.h"

// A sprite whose picture is out of focus.
class SpriteBlur : public Sprite {
public:
    static RefPtr<SpriteBlur> create(const std::string& path) { return make<SpriteBlur>(path); }
    static RefPtr<SpriteBlur> createWithTexture(Texture* texture);
    using Sprite::init;
    bool init(const std::string& path);
    bool initWithTexture(Texture* texture, const Rect& part) override;

    // How far away the pixels are that mix, and how many of them on every side.
    void setBlurRadius(float radius);
    void setBlurSampleNum(float count);

private:
    RefPtr<Shader> blur;
    float blurRadius = 12, sampleNum = 6;
};
