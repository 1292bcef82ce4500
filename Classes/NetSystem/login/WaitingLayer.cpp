/*
 * Shows the wait in stages: at first without dimming, after one second lightly dimmed and above
 * the pop-ups, and after getButtonDelay() darker and with a button. scheduleOnce_forNextRound()
 * returns to the start of this cycle. The login variant changes the delay, the text and what a tap
 * does, and begins a new round with each tap.
 */
#include "NetSystem/login/WaitingLayer.h"

#include "core/Helpers.h"
#include "core/MultiLanguageUtils.h"
#include "engine/loop/Input.h"
#include "engine/tree/Actions.h"
#include "engine/ui/Button.h"
#include "ui/base/CommonUtils.h"

namespace {

void bounce(Node& button) {
    button.setScale(1.2f, 0.8f);
    // Squashes and stretches the button in turn, and ends at its normal size after 3/12 + 1/6 =
    // 5/12 of a second.
    button.runAction(act::sequence({act::scaleTo(1 / 12.f, 0.8f), act::scaleTo(1 / 12.f, 0.8f, 1.2f),
                                    act::scaleTo(1 / 12.f, 1.05f, 0.95f), act::scaleTo(1 / 6.f, 1)}));
}

template <class Layer> RefPtr<Layer> addTo(Scene* scene, int zOrder) {
    const RefPtr<Layer> layer = make<Layer>();
    // If the layer can't be made, nothing is added and the caller gets null.
    if (layer) scene->addChild(layer, zOrder);
    return layer;
}

}  // namespace

RefPtr<WaitingLayer> WaitingLayer::createAndAddToScene(Scene* scene, int zOrder) {
    return addTo<WaitingLayer>(scene, zOrder);
}

bool WaitingLayer::init() {
    if (!Waiting::init()) return false;
    // Must be found before scheduleOnce_forNextRound(), which uses it unchecked.
    dimming = find<Node>("bgBlack");
    scheduleOnce_forNextRound();
    after(1, [this] { riseOverPopUps(); });
    return true;
}

void WaitingLayer::onEnter() {
    Waiting::onEnter();
    Input::In().setBarrier(this, int(ZOrder::Dialogs));
}

void WaitingLayer::scheduleOnce_forNextRound() {
    // A fade that is still running would raise the opacity again after the reset.
    dimming->stopAllActions();
    dimming->setOpacity(0);
    if (quitButton) quitButton->setVisible(false);
    scheduleOnce([this](float) { showQuitButton(); }, getButtonDelay(), "timeOutFunction");
}

// Pop-ups are blocked while waiting. After a moment, they are dimmed to show it.
void WaitingLayer::riseOverPopUps() {
    setLocalZOrder(int(ZOrder::RaisedSpinner));
    // 77 of 255 is about 30 % opacity. showQuitButton() later goes to 153, which is 60 %.
    dimming->runAction(act::fadeTo(0.25f, 77));
}

void WaitingLayer::showQuitButton() {
    dimming->runAction(act::fadeTo(0.25f, 153));
    addQuitButtonIfNotExist();
    quitButton->setVisible(true);
    bounce(*quitButton);
}

void WaitingLayer::addQuitButtonIfNotExist() {
    // The button is made once. Later rounds only hide and show it.
    if (quitButton) return;
    const RefPtr<ui::Button> button = ui::Button::create("ShareRes/Btns/Gray_button.png");
    button->setName("quitBtn");
    button->setPositionY(-125);
    const Size size = button->getContentSize();
    const RefPtr<ui::Text> text = ui::Text::create();
    text->setAlignment(Align::Center);
    text->setAnchorPoint({0.5f, 0.5f});
    text->setPosition({size.width * 0.5f, size.height * 0.605f});
    text->setTextColor({46, 75, 9, 255});
    setTextWithLanguage(text, getTextId(), 30);
    button->addChild(text);
    enableButtonScaleAct(button, 0.1f);
    // timeOutCallback() is virtual, so the same button leads to the login screen here and to
    // another lookup in WaitingLayer_login.
    onTap(*button, [this] { timeOutCallback(); });
    rootNode->addChild(button);
    quitButton = button;
}

void WaitingLayer::timeOutCallback() { CommonUtils::transToLoginScene(true); }

RefPtr<WaitingLayer_login> WaitingLayer_login::createAndAddToScene(Scene* scene, int zOrder) {
    return addTo<WaitingLayer_login>(scene, zOrder);
}

void WaitingLayer_login::timeOutCallback() {
    // Comes before the callback, so the button vanishes at once and can return after another 5
    // seconds.
    scheduleOnce_forNextRound();
    // The copy stays valid even if the callback replaces `timeOutFunction` or removes this layer.
    if (const auto callback = timeOutFunction) callback();
}
