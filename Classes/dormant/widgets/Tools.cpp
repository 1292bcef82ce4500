/*
 * Builds a button at a given position, hooks up its click handler and adds it to the parent, which
 * keeps it alive once the local reference is gone.
 */
#include "dormant/widgets/Tools.h"

ui::Button* Tools::createScaleButton(const std::string& picture, Vec2 position, Node* parent,
                                     ui::ClickCallback onClick) {
    const RefPtr<ui::Button> button = ui::Button::create(picture);
    button->setZoomScale(0.1f);
    button->setPosition(position);
    button->addClickEventListener(std::move(onClick));
    parent->addChild(button);
    return button;
}
