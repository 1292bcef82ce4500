#include "ui/dialogs/PopUpLayerNew.h"

#include "core/MultiLanguageUtils.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "ui/base/CommonUtils.h"

using Tag = EN_POP_UP_LAYER_BUTTON_TAG;

bool PopUpLayerNew::init(const std::string& title, const std::string& message) {
    if (!Dialog::init("PopUpConfirm.csb")) return false;
    bind("YES", int(Tag::Yes));
    bind("NO", int(Tag::No));
    constexpr int notice = 51;
    CommonUtils::localizeText(find<ui::Text>("Txt_Title"), title.empty() ? getStringWithId(notice) : title, 35);
    CommonUtils::localizeText(find<ui::Text>("popupText"), message, 35);
    return true;
}

void PopUpLayerNew::dress(const std::string& button, const std::string& text, EN_POP_UP_BUTTON_STYLE style) {
    auto* const widget = find<ui::Button>(button);
    PopUpConfirmButton::updateBtnWithInfo(widget, find<ui::Text>(widget, "Txt"), text, style);
}

void PopUpLayerNew::showOnlyYesBtnWithInfo(const std::string& text, EN_POP_UP_BUTTON_STYLE style) {
    find<Node>("NO")->setVisible(false);
    Node* const yes = find<Node>("YES");
    yes->setPositionX(yes->getParent()->getContentSize().width / 2);
    dress("YES", text, style);
}

void PopUpLayerNew::showYesAndNoBtnsWithInfos(const std::string& yesText, EN_POP_UP_BUTTON_STYLE yesStyle,
                                              const std::string& noText, EN_POP_UP_BUTTON_STYLE noStyle) {
    dress("YES", yesText, yesStyle);
    dress("NO", noText, noStyle);
}
