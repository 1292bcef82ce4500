/*
 * Builds a confirmation dialog from a scene file and lets the caller dress its two buttons. Both
 * show methods go through setButton(), which finds a button by name and the caption inside it, and
 * passes them to the static updateBtnWithInfo(). They need the scene that init() loads, so call
 * them only after it has succeeded.
 */
#include "ui/dialogs/PopUpLayerNew.h"

#include "core/MultiLanguageUtils.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "ui/base/CommonUtils.h"

using Tag = EN_POP_UP_LAYER_BUTTON_TAG;

namespace {

struct ButtonStyle {
    const char* picture;
    Color3B textColour;
};

constexpr ButtonStyle orange{"ShareRes/Btns/Orange_button-1.png", {79, 35, 20}};
constexpr ButtonStyle red{"ShareRes/Btns/Red_button-1.png", {57, 21, 14}};

// Null stands for Default and leaves the button's pictures and text colour as they are.
const ButtonStyle* findStyle(EN_POP_UP_BUTTON_STYLE style) {
    switch (style) {
        case EN_POP_UP_BUTTON_STYLE::Orange: return &orange;
        case EN_POP_UP_BUTTON_STYLE::Red: return &red;
        default: return nullptr;
    }
}

}  // namespace

bool PopUpLayerNew::init(const std::string& title, const std::string& message) {
    if (!Dialog::init("PopUpConfirm.csb")) return false;
    // The numbers come from the enumeration: 1 for yes and 2 for no, the reverse of PopUpLayer.
    bind("YES", int(Tag::Yes));
    bind("NO", int(Tag::No));
    CommonUtils::localizeText(find<ui::Text>("Txt_Title"), title.empty() ? getStringWithId(text::notice) : title, 35);
    CommonUtils::localizeText(find<ui::Text>("popupText"), message, 35);
    return true;
}

void PopUpLayerNew::setButton(const std::string& button, const std::string& text, EN_POP_UP_BUTTON_STYLE style) {
    auto* const widget = find<ui::Button>(button);
    updateBtnWithInfo(widget, find<ui::Text>(widget, "Txt"), text, style);
}

void PopUpLayerNew::updateBtnWithInfo(ui::Button* button, ui::Text* text, const std::string& title,
                                      EN_POP_UP_BUTTON_STYLE style) {
    if (const ButtonStyle* look = findStyle(style)) {
        button->setNormalPicture(look->picture);
        button->setPressedPicture("");  // none: it only grows
        text->setTextColor(look->textColour);
        text->setOutline(0, {});  // none: it would be dark on dark
    }
    CommonUtils::localizeText(text, title, 30);
}

void PopUpLayerNew::showOnlyYesBtnWithInfo(const std::string& text, EN_POP_UP_BUTTON_STYLE style) {
    find<Node>("NO")->setVisible(false);
    Node* const yes = find<Node>("YES");
    // The position counts in the parent's coordinates: in a parent 600 wide, the button moves to x
    // = 300.
    yes->setPositionX(yes->getParent()->getContentSize().width / 2);
    setButton("YES", text, style);
}

void PopUpLayerNew::showYesAndNoBtnsWithInfos(const std::string& yesText, EN_POP_UP_BUTTON_STYLE yesStyle,
                                              const std::string& noText, EN_POP_UP_BUTTON_STYLE noStyle) {
    setButton("YES", yesText, yesStyle);
    setButton("NO", noText, noStyle);
}
