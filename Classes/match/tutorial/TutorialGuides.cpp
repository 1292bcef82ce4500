// Tutorial hints outside of the first match: hand, tips and masks.

#include "core/texts_generated.h"
#include "engine/ui/Widget.h"
#include "match/tutorial/TutorialSystem.h"
#include "ui/base/LoadEffect.h"
#include "ui/base/MaskLayer.h"
#include "ui/dialogs/Tips.h"

namespace {

constexpr int aboveMask = 10;
// Excluded from the lit area: the frame of a league's card, and a button's shadow to the right and below.
constexpr float cardFrame = 20;
constexpr Size shadow = {6, 8};

Rect getArea(const Node& node) { return node.getWorldTransform() * Rect{{}, node.getContentSize()}; }

Rect getAreaWithoutShadow(const Node& button) {
    const Size size = button.getContentSize();
    return button.getWorldTransform() *
           Rect{{0, shadow.height}, {size.width - shadow.width, size.height - shadow.height}};
}

// Calls `place` with the area of `target` now and in every frame, because `target` may still be moving in. Removes
// `follower` once `target` is gone.
void follow(Node& follower, Node& target, std::function<void(const Rect& area)> place) {
    place(getArea(target));
    const auto update = [&follower, target = weak(&target), place = std::move(place)](float) {
        target && target->isRunning() ? place(getArea(*target)) : follower.removeFromParent();
    };
    follower.schedule(update, "follow");
}

// The hand's rotation in degrees, by the side that it comes from. The hand never covers a button's text.
enum HandRotation { FromLeft = 0, FromAbove = 90, FromBelow = -120 };

// From the left, the hand would cover the text of a wide button.
HandRotation chooseHandRotation(const Node& button) {
    const Size size = button.getContentSize();
    return size.width > 2 * size.height ? FromBelow : FromLeft;
}

Vec2 getFingertipPosition(const Rect& button, HandRotation rotation) {
    const Vec2 middle = button.middle();
    if (rotation == FromAbove) return {middle.x, button.top()};
    return rotation == FromLeft ? middle : Vec2{middle.x, button.bottom() + 0.3f * button.size.height};
}

void addHand(Node& parent, Node& button, HandRotation rotation) {
    const RefPtr<LoadEffect> hand = LoadEffect::create("tutorialPic/TutorialHandNew.csb");
    hand->playLoop("loop");
    hand->setRotation(rotation);
    hand->setScale(0.8f);
    parent.addChild(hand, aboveMask);
    follow(*hand, button, [hand = hand.get(), rotation](const Rect& area) {
        hand->setPosition(getFingertipPosition(area, rotation));
    });
}

Tips& addTip(Node& parent, Tips::Style style, int textId) {
    const RefPtr<Tips> tip = Tips::create();
    parent.addChild(tip, aboveMask);
    tip->setTipsWithStay(style, textId, true);
    return *tip;
}

void addSpeechBubble(Node& parent, Node& figure, int textId) {
    constexpr Vec2 face = {0, 300};
    Tips& tip = addTip(parent, Tips::SpeechBubble, textId);
    follow(tip, figure, [&tip, &figure](const Rect&) { tip.setPosition(figure.convertToWorldSpace(face)); });
}

// A mask over the menu, below its pop-ups. Back removes it: the player needn't follow the hand.
MaskLayer& addMask(std::function<void()> touched) {
    const RefPtr<MaskLayer> mask = MaskLayer::create();
    mask->touchCallback = std::move(touched);
    mask->backCallback = [mask = mask.get()] { mask->removeFromParent(); };
    return *openPopUp(mask, ZOrder::Screen);
}

MaskLayer& addMask(Node& button, std::function<void()> touched) {
    MaskLayer& mask = addMask(std::move(touched));
    follow(mask, button, [&mask, &button](const Rect&) {
        const Rect buttonArea = getAreaWithoutShadow(button);
        mask.drawRectangle(buttonArea.size, buttonArea.origin);
    });
    return mask;
}

// The mask swallows the touch, so the button is clicked from here.
std::function<void()> press(ui::Widget& button) {
    return ifAlive(&button, [&button] { button.click(); });
}

}  // namespace

// ---- Pointing

void TutorialSystem::matchStartTutorialWithTips(Node& figure, Node& button, int textId) {
    clearBtnTips();
    btnTips = openPopUp(Node::create(), ZOrder::Screen);
    addSpeechBubble(*btnTips, figure, textId);
    addHand(*btnTips, button, chooseHandRotation(button));
}

void TutorialSystem::maskBackBtn(Node& button) {
    clearBtnTips();
    btnTips = openPopUp(Node::create(), ZOrder::Screen);
    addHand(*btnTips, button, FromBelow);
}

void TutorialSystem::clearBtnTips() {
    if (btnTips) btnTips->removeFromParent();
    btnTips = nullptr;
}

// ---- With a dark mask around the button

void TutorialSystem::equipTutorialWithTips(Node& figure, ui::Widget& button, int textId) {
    if (In().isDismissed) return;
    MaskLayer& mask = addMask(button, press(button));
    mask.backCallback = [close = mask.backCallback] {
        In().isDismissed = true;
        close();
    };
    addSpeechBubble(mask, figure, textId);
    addHand(mask, button, chooseHandRotation(button));
}

void TutorialSystem::maskMatchStartWithCallBack(Node& card, Node& button, std::function<void()> pressed) {
    MaskLayer& mask = addMask(std::move(pressed));
    follow(mask, card, [&mask, &button](const Rect& area) {
        mask.drawRectangle({area.size.width - 2 * cardFrame, area.size.height - 2 * cardFrame},
                           area.origin + Vec2{cardFrame, cardFrame});
        mask.setClickRect(getArea(button));
    });
    addHand(mask, button, FromBelow);
}

void TutorialSystem::checkUseEquipTutorial(Node& card, ui::Widget& button) {
    MaskLayer& mask = addMask(press(button));
    follow(mask, card, [&mask, &button](const Rect& area) {
        const Rect buttonArea = getAreaWithoutShadow(button);
        mask.drawRectangles(area.size, area.origin, buttonArea.size, buttonArea.origin);
    });
    Tips& tip = addTip(mask, Tips::Above, text::putOnNewGear);
    follow(tip, card, [&tip](const Rect& area) { tip.setPosition({area.middle().x, area.top()}); });
    addHand(mask, button, FromAbove);
}

void TutorialSystem::tutorialEquipUpgrade(Node& button, std::function<void()> pressed) {
    addHand(addMask(button, std::move(pressed)), button, FromAbove);
}

// ---- In a match

void TutorialSystem::maskSkillBtn(Vec2 button, std::function<void()> onClosed) {
    const RefPtr<MaskLayer> mask = MaskLayer::create();
    mask->setBgColor({0, 0, 0, 200});
    mask->drawCircle(60, button);
    mask->touchCallback = std::move(onClosed);
    openPopUp(mask);
    addTip(*mask, Tips::Beside, text::gaugeIsFull).setPosition(button + Vec2{10, -60});
    mask->after(5, [mask = mask.get()] {
        mask->touchCallback();
        mask->removeFromParent();
    });
}
