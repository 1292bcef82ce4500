#pragma once

#include "ui/dialogs/Dialog.h"

namespace ui {
class Button;
class Text;
}  // namespace ui

enum class EN_POP_UP_BUTTON_STYLE : int { Default, Orange, Red };
enum class EN_POP_UP_LAYER_BUTTON_TAG : int { Close, Yes, No };

// A dialog with a title ("notice" when it is empty), a message and up to two answers, whose captions and styles the
// caller chooses.
class PopUpLayerNew : public Dialog {
public:
    static RefPtr<PopUpLayerNew> create(const std::string& title, const std::string& message) {
        return make<PopUpLayerNew>(title, message);
    }
    bool init(const std::string& title, const std::string& message);

    void showOnlyYesBtnWithInfo(const std::string& text, EN_POP_UP_BUTTON_STYLE style);
    void showYesAndNoBtnsWithInfos(const std::string& yesText, EN_POP_UP_BUTTON_STYLE yesStyle,
                                   const std::string& noText, EN_POP_UP_BUTTON_STYLE noStyle);

    // Sets style and caption of any button with a text on it.
    static void updateBtnWithInfo(ui::Button* button, ui::Text* text, const std::string& title,
                                  EN_POP_UP_BUTTON_STYLE style);

private:
    void setButton(const std::string& button, const std::string& text, EN_POP_UP_BUTTON_STYLE style);
};
