#pragma once

#include "engine/tree/Sprite.h"

// A blurred sprite.
class SpriteBlur : public Sprite {
public:
    static RefPtr<SpriteBlur> create(const std::string& path) { return make<SpriteBlur>(path); }
    static RefPtr<SpriteBlur> createWithTexture(Texture* texture);
    using Sprite::init;
    bool init(const std::string& path);
    bool initWithTexture(Texture* texture, const Rect& part) override;

    // Distance of the farthest sample, in pixels.
    void setBlurRadius(float radius);
    // Number of samples to each side, at most 16.
    void setBlurSampleNum(float count);

private:
    RefPtr<Shader> blur;
    float blurRadius = 12, sampleNum = 6;
};
