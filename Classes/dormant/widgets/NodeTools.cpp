/*
 * Holds separate helpers for node trees, lists and buttons. The two that change a whole tree call
 * themselves for each child, and the others handle a single node.
 */
#include "dormant/widgets/NodeTools.h"

#include "core/MultiLanguageUtils.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/SceneFile.h"
#include "engine/tree/Sprite.h"
#include "engine/ui/ListView.h"
#include "ui/lists/WScrollView_raw.h"

void translateOnly(Node& node) {
    for (const RefPtr<Node>& child : node.getChildren()) {
        // Comes before the check of the id, so texts below a node without an id are translated
        // too.
        translateOnly(*child);
        const int id = SceneFile::getTextId(*child);
        if (id == 0) continue;
        if (auto* text = dynamic_cast<ui::Text*>(child.get())) text->setString(getStringWithId(id));
        if (auto* button = dynamic_cast<ui::Button*>(child.get())) button->setTitleText(getStringWithId(id));
    }
}

void setColorOfNode(Node& node, Color3B colour) {
    for (const RefPtr<Node>& child : node.getChildren()) {
        setColorOfNode(*child, colour);
        child->setColor(colour);
    }
}

RefPtr<Sprite> getBlurNode(Node* node, Size size) {
    const Vec2 position = node->getPosition();
    // The node is moved to the middle only for the rendering, for example to (100, 50) for a size
    // of 200 by 100, and then put back.
    node->setPosition({size.width / 2, size.height / 2});
    const RefPtr<Texture> texture = Canvas::renderToTexture(
        size, [node](Canvas& canvas, const Transform& toTexture) { node->visit(canvas, toTexture, 1); });
    node->setPosition(position);
    return Sprite::create(Picture::create(texture));
}

bool isNodeVisible(const WScrollView_raw& list, const Node& node) {
    // The bounding box is in the parent's coordinates, so the node must be a direct child of the
    // container.
    return node.getBoundingBox().intersects(list.getVisibleArea());
}

void startRollRank(ui::ListView& list, int item) {
    // Item 5 takes 3.5 seconds; item 0 starts no scroll.
    if (item) list.scrollToItem(item, 0.7f * float(item));
}

ui::Button* Tools::createScaleButton(const std::string& picture, Vec2 position, Node* parent,
                                     ui::ClickCallback onClick) {
    const RefPtr<ui::Button> button = ui::Button::create(picture);
    button->setZoomScale(0.1f);
    button->setPosition(position);
    button->addClickEventListener(std::move(onClick));
    parent->addChild(button);
    // The parent holds the button from here on, so a plain pointer can be returned.
    return button;
}
