/*
 * Builds tutorial overlays from shared parts: a mask with one lit area, a looping pointer and a
 * text bubble. The mask functions work out the target's place in world coordinates, open a
 * MaskLayer as a pop-up and hang pointer and bubble on it as children. setButtonAndTextTop() uses
 * no mask and puts a tappable copy on the screen instead. Progress is shared through
 * TutorialSystem, which initOffLine() and maskChest() advance.
 */
#include "dormant/tutorial/TutorialHints.h"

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

// A position is relative to the parent, so the parent converts it; the node must have one.
Vec2 worldPosition(const Node& node) { return node.getParent()->convertToWorldSpace(node.getPosition()); }
Rect worldArea(const Node& node) { return node.getWorldTransform() * Rect{{}, node.getContentSize()}; }

MaskLayer& addMask(const Rect& litArea, std::function<void()> onTouched) {
    const RefPtr<MaskLayer> mask = MaskLayer::create();
    mask->drawRectangle(litArea.size, litArea.origin);
    mask->touchCallback = std::move(onTouched);
    return *openPopUp(mask);
}

LoadEffect& addPointer(MaskLayer& mask, const std::string& file, Vec2 at) {
    const RefPtr<LoadEffect> effect = LoadEffect::create(file);
    effect->playLoop("loop");
    effect->setPosition(at);
    mask.addChild(effect, aboveMask);
    return *effect;
}

Tips& addTip(Node& parent, Vec2 at) {
    const RefPtr<Tips> tip = Tips::create();
    tip->setPosition(at);
    parent.addChild(tip, aboveMask);
    return *tip;
}

constexpr const char* handFile = "tutorialPic/TutorialHandNew.csb";

}  // namespace

void initOffLine() {
    // Ends only because nextStep() raises the step; a finished tutorial is left as it is.
    TutorialSystem& tutorial = TutorialSystem::In();
    while (tutorial.getStep() < TutorialSystem::Finished) tutorial.nextStep();
}

void maskChest(Node& chest) {
    const Vec2 at = worldPosition(chest);
    // A chest at (300, 200) lights x 235 to 335 and y 200 to 300, with the hand at (300, 250).
    MaskLayer& mask = addMask({at - Vec2{65, 0}, {100, 100}}, [] { TutorialSystem::In().nextStep(); });
    addPointer(mask, handFile, at + Vec2{0, 50});
}

void maskEquipWithCallBack(Node& card, Node& button, std::function<void()> onPressed) {
    const Vec2 at = worldPosition(card);
    MaskLayer& mask = addMask(worldArea(card), std::move(onPressed));
    // The lit area is the whole card, so the area for taps has to be narrowed to the button
    // separately.
    mask.setClickRect(worldArea(button));
    addTip(mask, at + Vec2{80, 230}).setTipsWithStay(Tips::Above, text::putOnNewGear, true);
    LoadEffect& finger = addPointer(mask, handFile, at + Vec2{80, 50});
    finger.setScale(0.8f);
    finger.setRotation(-120);
}

void showPropTips(ui::Widget& button, std::function<void()> onPressed) {
    const Vec2 at = worldPosition(button);
    // The callback holds the button by plain reference, while the mask is a separate pop-up that
    // may outlast it; hence ifAlive().
    MaskLayer& mask = addMask(worldArea(button), ifAlive(&button, [&button, onPressed = std::move(onPressed)] {
                                  button.click();
                                  onPressed();
                              }));
    addPointer(mask, "TutorialANM/ANM_Pause_Birdie.csb", at);
    addTip(mask, at - Vec2{0, 60}).setTipsWithStay(Tips::Beside, text::tapTheDrink, false);
}

void setButtonAndTextTop(Node& screen, const ui::Button& button, const std::string& picture, const ui::Text& label,
                         std::function<void()> onPressed) {
    const RefPtr<ui::Button> copy = ui::Button::create(picture);
    copy->setContentSize(button.getContentSize());
    // A world position is used inside the screen, so the copy covers the original only if the
    // screen's own coordinates match the world's.
    copy->setPosition(worldPosition(button));
    const RefPtr<ui::Text> copiedLabel = ui::Text::create();
    copiedLabel->setStyle(label.getStyle());
    copiedLabel->setString(label.getString());
    copiedLabel->setTextColor(label.getTextColor());
    copiedLabel->setPosition(label.getPosition());
    copy->addChild(copiedLabel);
    // Captures a plain pointer: a RefPtr in the button's own callback would keep the button alive
    // for ever.
    BaseNode::onTap(*copy, [copy = copy.get(), onPressed = std::move(onPressed)] {
        // Removal comes last, because it can destroy the button and, with it, this callback and
        // onPressed.
        onPressed();
        copy->removeFromParent();
    });
    screen.addChild(copy);
    addTip(screen, copy->getPosition() + Vec2{0, 35}).setTips(Tips::SpeechBubble, text::tapToPlay, true);
}
