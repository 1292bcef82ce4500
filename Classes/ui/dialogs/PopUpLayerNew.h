#pragma once

#include "ui/dialogs/PopUpConfirmLayer.h"

enum class EN_POP_UP_LAYER_BUTTON_TAG : int { Close, Yes, No };

// A dialog with a title, a message and up to two answers, whose captions and looks the opener chooses.
class PopUpLayerNew : public BaseLayer, public PopUpConfirmDeallocCallbackProtocol {
public:
    static RefPtr<PopUpLayerNew> create(const std::string& title, const std::string& message) {
        return make<PopUpLayerNew>(title, message);
    }
    using BaseLayer::init;
    bool init(const std::string& title, const std::string& message);
    ~PopUpLayerNew() override;

    void showOnlyYesBtnWithInfo(const std::string& text, EN_POP_UP_BUTTON_STYLE style);
    void showYesAndNoBtnsWithInfos(const std::string& yesText, EN_POP_UP_BUTTON_STYLE yesStyle,
                                   const std::string& noText, EN_POP_UP_BUTTON_STYLE noStyle);
    void hideYesAndNoBtns();
    void displayCloseBtn(bool shown);
    void updateInfo(const std::string& message);

    // Gets an EN_POP_UP_LAYER_BUTTON_TAG. The dialog closes after the call.
    void setButtonClickCallBackFunc(std::function<void(int)> callback) override { clickCallback = std::move(callback); }
    void setDeallocDiapatchEventName(std::string name) override { deallocEvent = std::move(name); }
    void btnClickCallBack(Ref* sender, EN_POP_UP_LAYER_BUTTON_TAG tag);

private:
    void dress(const std::string& button, const std::string& text, EN_POP_UP_BUTTON_STYLE style);

    std::function<void(int)> clickCallback;
    std::string deallocEvent;
};
