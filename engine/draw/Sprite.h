#pragma once

#include "engine/draw/Canvas.h"
#include "engine/draw/Picture.h"
#include "engine/scene/Node.h"

// Shows one picture.
class Sprite : public Node {
public:
    static RefPtr<Sprite> create() { return make<Sprite>(); }
    static RefPtr<Sprite> create(const std::string& picture) { return make<Sprite>(picture); }
    static RefPtr<Sprite> create(Picture* picture) { return make<Sprite>(picture); }
    bool init() override;
    bool init(const std::string& picture);
    bool init(Picture* picture);

    // The node takes the picture's size. A missing picture leaves it as it is.
    void setPicture(const std::string& name) override;
    void setPicture(Picture* picture);
    Picture* getPicture() const { return picture; }
    // Another size than the picture's stretches it.
    void setContentSize(Size size) override { Node::setContentSize(size); }

    void setBlend(Blend newBlend) { blend = newBlend; }
    void setGrey(bool grey) { shading = grey ? Shading::Grey : Shading::Plain; }

    void draw(Canvas& canvas, const Transform& toWorld, float alpha) override;

private:
    RefPtr<Picture> picture;
    Blend blend = Blend::Normal;
    Shading shading = Shading::Plain;
};
