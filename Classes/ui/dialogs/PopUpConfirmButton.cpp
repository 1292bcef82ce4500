/*
 * Sets up one button of a confirm dialog from its description and reports the tap.
 * initAfterLoadFromCsb() stores the index, callback and delegate, then fills in icon, picture and
 * caption. A tap runs the button's own callback first and then tells the delegate the index;
 * PopUpConfirmLayer closes itself on that call.
 */
#include "ui/dialogs/PopUpConfirmButton.h"

#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "ui/base/CommonUtils.h"
#include "ui/base/CsbNodeRegistMgr.h"

namespace {

const NodeClass<PopUpConfirmButton> popUpConfirmButton("PopUpConfirmButton");

constexpr Color3B disabledInk{56, 48, 44};

struct Look {
    const char* picture;
    Color3B ink;
};

constexpr Look orange{"ShareRes/Btns/Orange_button-1.png", {79, 35, 20}};
constexpr Look red{"ShareRes/Btns/Red_button-1.png", {57, 21, 14}};

// Null means that the style has no look here, and the button keeps the picture and colours of the
// scene file.
const Look* lookOf(EN_POP_UP_BUTTON_STYLE style) {
    switch (style) {
        case EN_POP_UP_BUTTON_STYLE::Orange: return &orange;
        case EN_POP_UP_BUTTON_STYLE::Red: return &red;
        default: return nullptr;
    }
}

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
    updateBtnWithInfo(button, text, info.title, info.style);
    // This has to follow updateBtnWithInfo(), which sets the ink and outline without regard to
    // whether the button is enabled.
    if (!info.enabled) {
        button->setEnabled(false);
        text->setColor(disabledInk);
        text->setOutline(0, {});
    }

    play("StartAnim");
}

void PopUpConfirmButton::showIcon(const CommonModels::ImageNameWithScale& icon, ui::Text& text) {
    if (icon.name.empty()) {
        find<Node>("PanelOfIcon")->setVisible(false);
        // Without an icon the text takes the whole width with a margin of 10 on either side: in a
        // parent 200 wide it sits at 100 and is 180 wide. This happens before the caption is set,
        // so the caption is fitted to the new size.
        const float width = text.getParent()->getContentSize().width;
        text.setPositionX(width / 2);
        text.setContentSize({width - 20, text.getContentSize().height});
        return;
    }
    auto* const sprite = find<Sprite>("DescIocn");
    sprite->setPicture(icon.name);
    sprite->setScale(icon.scale);
}

void PopUpConfirmButton::updateBtnWithInfo(ui::Button* button, ui::Text* text, const std::string& title,
                                           EN_POP_UP_BUTTON_STYLE style) {
    if (const Look* look = lookOf(style)) {
        button->setNormalPicture(look->picture);
        button->setPressedPicture("");  // it only grows
        text->setTextColor(look->ink);
        text->setOutline(0, {});  // dark on dark
    }
    CommonUtils::localizeText(text, title, 30);
}

void PopUpConfirmButton::buttonClicked(Ref* sender) {
    // The callback may release this button, but the index and the delegate are still read after
    // it.
    const RefPtr<PopUpConfirmButton> kept = this;
    if (const auto callback = clickCallback) callback(sender);
    // The callback may have closed the dialog.
    if (PopUpConfirmButtonProtocol* listener = getMyDelegate())
        listener->popUpConfirmButtonCallback_buttonClicked(index);
}

void PopUpConfirmButton::setMyDelegate(PopUpConfirmButtonProtocol* newDelegate) {
    // The two types are unrelated, so this casts across the delegate's full object. A delegate
    // that isn't also a Ref becomes null here and gets no calls.
    delegate = dynamic_cast<Ref*>(newDelegate);
}

// Casts back the other way; null if there is no delegate, which buttonClicked() checks for.
PopUpConfirmButtonProtocol* PopUpConfirmButton::getMyDelegate() const {
    return dynamic_cast<PopUpConfirmButtonProtocol*>(delegate.get());
}
