#pragma once

#include "engine/draw/Canvas.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Shader.h"
#include "engine/tree/Node.h"

// Shows one picture.
class Sprite : public Node {
public:
    static RefPtr<Sprite> create() { return make<Sprite>(); }
    // If there is no picture with this name, logs an error and creates an empty sprite.
    static RefPtr<Sprite> create(const std::string& picture) { return make<Sprite>(picture); }
    // Null if `picture` is null.
    static RefPtr<Sprite> create(Picture* picture) { return make<Sprite>(picture); }
    bool init() override;
    // These may be called again to change the picture.
    bool init(const std::string& name);
    bool init(Picture* newPicture);
    // Shows a part of a texture, in pixels from the upper left corner.
    virtual bool initWithTexture(Texture* texture, const Rect& part);

    // Also gives the node the picture's size. If the picture is missing, nothing changes.
    void setPicture(const std::string& name) { setPicture(Picture::find(name)); }
    void setPicture(Picture* newPicture);
    Picture* getPicture() const { return picture; }

    void setBlend(Blend newBlend) { blend = newBlend; }
    void setGrey(bool grey) { setShader(grey ? &Shader::grey() : nullptr); }
    // Null for the default shader.
    void setShader(Shader* newShader) { shader = newShader; }

    // Stretches the picture to the content size.
    void draw(Canvas& canvas, const Transform& toWorld, float alpha) override;

private:
    RefPtr<Picture> picture;
    Blend blend = Blend::Normal;
    RefPtr<Shader> shader;
};
