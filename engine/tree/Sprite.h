#pragma once

#include "engine/draw/Canvas.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Shader.h"
#include "engine/tree/Node.h"

// Shows one picture.
class Sprite : public Node {
public:
    static RefPtr<Sprite> create() { return make<Sprite>(); }
    // Nothing can be seen, and a log line says why, when there is no such picture.
    static RefPtr<Sprite> create(const std::string& picture) { return make<Sprite>(picture); }
    static RefPtr<Sprite> create(Picture* picture) { return make<Sprite>(picture); }
    // Also for a live sprite, which then shows the new picture.
    bool init() override;
    bool init(const std::string& name);
    bool init(Picture* newPicture);
    // With a part of a texture, in its pixels from the upper left corner.
    virtual bool initWithTexture(Texture* texture, const Rect& part);

    // The node takes the picture's size. A missing picture leaves it as it is.
    void setPicture(const std::string& name) { setPicture(Picture::find(name)); }
    void setPicture(Picture* newPicture);
    Picture* getPicture() const { return picture; }

    void setBlend(Blend newBlend) { blend = newBlend; }
    void setGrey(bool grey) { setShader(grey ? &Shader::grey() : nullptr); }
    // None for the picture as it is.
    void setShader(Shader* newShader) { shader = newShader; }

    // Another content size than the picture's stretches it.
    void draw(Canvas& canvas, const Transform& toWorld, float alpha) override;

private:
    RefPtr<Picture> picture;
    Blend blend = Blend::Normal;
    RefPtr<Shader> shader;
};
