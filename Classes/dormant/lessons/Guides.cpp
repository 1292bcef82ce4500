/*
 * Guides the player by covering the screen except for one lit area, with an animated pointer and a
 * tip on top. Targets are first converted to world coordinates, since the mask isn't part of their
 * own branch of the tree. The helpers open the mask and attach the pointer and tip to it;
 * setButtonAndTextTop() does without a mask and lays a copy of the button over the screen.
 */
#include "dormant/lessons/Guides.h"

#include <utility>

#include "core/texts_generated.h"
#include "engine/ui/Button.h"
#include "match/tutorial/TutorialSystem.h"
#include "ui/base/BaseNode.h"
#include "ui/base/LoadEffect.h"
#include "ui/base/MaskLayer.h"
#include "ui/dialogs/Tips.h"

namespace {

constexpr int aboveMask = 10;

// A position is relative to the parent, so the node must already have one.
Vec2 placeOf(const Node& node) { return node.getParent()->convertToWorldSpace(node.getPosition()); }
// Transforms the node's own rectangle, so its scale and anchor are taken into account, unlike in
// placeOf().
Rect areaOf(const Node& node) { return node.getWorldTransform() * Rect{{}, node.getContentSize()}; }

MaskLayer& addMask(const Rect& lit, std::function<void()> touched) {
    const RefPtr<MaskLayer> mask = MaskLayer::create();
    mask->drawRectangle(lit.size, lit.origin);
    mask->touchCallback = std::move(touched);
    return *openPopUp(mask);
}

LoadEffect& point(MaskLayer& mask, const std::string& file, Vec2 at) {
    const RefPtr<LoadEffect> effect = LoadEffect::create(file);
    effect->playLoop("loop");
    effect->setPosition(at);
    mask.addChild(effect, aboveMask);
    // The local pointer ends here; the reference relies on the mask, which holds the effect as its
    // child.
    return *effect;
}

Tips& addTip(Node& parent, Vec2 at) {
    const RefPtr<Tips> tip = Tips::create();
    tip->setPosition(at);
    parent.addChild(tip, aboveMask);
    return *tip;
}

constexpr const char* hand = "tutorialPic/TutorialHandNew.csb";

}  // namespace

// Takes the steps one by one up to the end, so it relies on nextStep() advancing each time.
void initOffLine() {
    TutorialSystem& tutorial = TutorialSystem::In();
    while (tutorial.getStep() < TutorialSystem::Finished) tutorial.nextStep();
}

void maskChest(Node& chest) {
    const Vec2 at = placeOf(chest);
    // The lit area reaches from 65 left of the chest's position to 35 right of it: for a chest at
    // x = 200, from 135 to 235.
    MaskLayer& mask = addMask({at - Vec2{65, 0}, {100, 100}}, [] { TutorialSystem::In().nextStep(); });
    point(mask, hand, at + Vec2{0, 50});
}

void maskEquipWithCallBack(Node& card, Node& button, std::function<void()> pressed) {
    const Vec2 at = placeOf(card);
    MaskLayer& mask = addMask(areaOf(card), std::move(pressed));
    // The whole card is lit, but the area for clicks is narrowed to the button.
    mask.setClickRect(areaOf(button));
    addTip(mask, at + Vec2{80, 230}).setTipsWithStay(Tips::Above, text::putOnNewGear, true);
    LoadEffect& finger = point(mask, hand, at + Vec2{80, 50});
    finger.setScale(0.8f);
    finger.setRotation(-120);
}

void showPropTips(ui::Widget& button, std::function<void()> pressed) {
    const Vec2 at = placeOf(button);
    // The lambda only refers to the button, hence the ifAlive() around it. The button's own click
    // comes first, then `pressed`.
    MaskLayer& mask = addMask(areaOf(button), ifAlive(&button, [&button, pressed = std::move(pressed)] {
                                  button.click();
                                  pressed();
                              }));
    point(mask, "TutorialANM/ANM_Pause_Birdie.csb", at);
    addTip(mask, at - Vec2{0, 60}).setTipsWithStay(Tips::Beside, text::tapTheDrink, false);
}

void setButtonAndTextTop(Node& screen, const ui::Button& button, const std::string& picture, const ui::Text& label,
                         std::function<void()> pressed) {
    const RefPtr<ui::Button> copy = ui::Button::create(picture);
    copy->setContentSize(button.getContentSize());
    // A world position is used within `screen`, so the two coordinate systems have to coincide.
    copy->setPosition(placeOf(button));
    const RefPtr<ui::Text> words = ui::Text::create();
    words->setStyle(label.getStyle());
    words->setString(label.getString());
    words->setTextColor(label.getTextColor());
    // Taken over unchanged, as a position within the copy; it fits if the label is placed relative
    // to the button's origin.
    words->setPosition(label.getPosition());
    copy->addChild(words);
    // Captures a plain pointer, because a RefPtr in the button's own handler would keep the button
    // alive forever.
    BaseNode::onTap(*copy, [copy = copy.get(), pressed = std::move(pressed)] {
        pressed();
        // Comes last, as removal may destroy the button and this handler with it.
        copy->removeFromParent();
    });
    screen.addChild(copy);
    addTip(screen, copy->getPosition() + Vec2{0, 35}).setTips(Tips::SayAbove, text::tapToPlay, true);
}
