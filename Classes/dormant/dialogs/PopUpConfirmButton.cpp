/*
 * Sets up one button of a confirm dialog from a PopUpConfirmInfo and passes its taps on. A tap
 * runs the callback of the info first, then tells the delegate the index of the button. The
 * delegate is held weakly as a Ref and cast back to its interface when needed, so a button never
 * keeps its dialog alive.
 */
#include "dormant/dialogs/PopUpConfirmButton.h"

#include "engine/tree/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "ui/base/CsbNodeRegistMgr.h"

namespace {

// PopUpConfirmLayer::addButtons depends on this name: it casts the loaded node to this class and
// skips the button if that fails.
const NodeClass<PopUpConfirmButton> popUpConfirmButton("PopUpConfirmButton");

constexpr Color3B disabledColour{56, 48, 44};

}  // namespace

void PopUpConfirmButton::initAfterLoadFromCsb(int myIndex, const PopUpConfirmInfo& info,
                                              PopUpConfirmButtonProtocol* itsDelegate) {
    index = myIndex;
    setMyDelegate(itsDelegate);
    clickCallback = info.clickCallback;

    auto* const button = find<ui::Button>("ContainerButton");
    auto* const text = find<ui::Text>("DescText");
    onTap(*button, [this, button] { buttonClicked(button); });
    button->setZoomScale(0.1f);
    showIcon(info.icon, *text);
    PopUpLayerNew::updateBtnWithInfo(button, text, info.title, info.style);
    // Done after updateBtnWithInfo, so the disabled look has the last word over the style.
    if (!info.enabled) {
        button->setEnabled(false);
        text->setColor(disabledColour);
        text->setOutline(0, {});
    }

    play("StartAnim");
}

void PopUpConfirmButton::showIcon(const CommonModels::ImageNameWithScale& icon, ui::Text& text) {
    // Without an icon the text takes over the whole width, less 20. In a parent 200 wide it moves
    // to x = 100 and becomes 180 wide.
    if (icon.name.empty()) {
        find<Node>("PanelOfIcon")->setVisible(false);
        const float width = text.getParent()->getContentSize().width;
        text.setPositionX(width / 2);
        text.setContentSize({width - 20, text.getContentSize().height});
        return;
    }
    auto* const sprite = find<Sprite>("DescIocn");
    sprite->setPicture(icon.name);
    sprite->setScale(icon.scale);
}

void PopUpConfirmButton::buttonClicked(Ref* sender) {
    // Keeps the button alive to the end of this method, even if the callback removes the dialog
    // with the button in it.
    const RefPtr<PopUpConfirmButton> kept = this;
    // Calls a copy, so the running function survives a change of the member.
    if (const auto callback = clickCallback) callback(sender);
    // The callback may have closed the dialog.
    if (PopUpConfirmButtonProtocol* listener = getMyDelegate())
        listener->popUpConfirmButtonCallback_buttonClicked(index);
}

void PopUpConfirmButton::setMyDelegate(PopUpConfirmButtonProtocol* newDelegate) {
    // The interface isn't a Ref itself, but the weak pointer needs one. A delegate of another kind
    // ends up as null here and hears of no taps.
    delegate = dynamic_cast<Ref*>(newDelegate);
}

PopUpConfirmButtonProtocol* PopUpConfirmButton::getMyDelegate() const {
    return dynamic_cast<PopUpConfirmButtonProtocol*>(delegate.get());
}
