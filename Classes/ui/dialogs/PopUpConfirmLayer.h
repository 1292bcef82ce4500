#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/scene/Layer.h"
#include "ui/dialogs/PopUpConfirmButton.h"

// What an opener keeps of a dialog: it hears which button closed it, and an event tells everybody when it is gone.
class PopUpConfirmDeallocCallbackProtocol {
public:
    virtual ~PopUpConfirmDeallocCallbackProtocol() = default;
    virtual void setDeallocDiapatchEventName(std::string name) = 0;
    virtual void setButtonClickCallBackFunc(std::function<void(int)> callback) = 0;
};

// A node of the opener's own in the place of a button.
class PopUpConfirmNodeProtocol {
public:
    virtual ~PopUpConfirmNodeProtocol() = default;
    virtual void setIndexAndDelegate(int index, PopUpConfirmButtonProtocol* delegate) = 0;
    virtual Size getNodeSize() = 0;
    virtual float getGapWidth() = 0;
    virtual float getHeightRatio() = 0;  // its place in the panel
};

// The general confirm dialog: title, message, a row of buttons in the middle, and a close button.
class PopUpConfirmLayer : public BaseLayer,
                          public PopUpConfirmButtonProtocol,
                          public PopUpConfirmDeallocCallbackProtocol {
public:
    using Buttons = std::vector<PopUpConfirmInfo>;

    // By the numbers of the texts; a negative one stands for no text.
    static RefPtr<PopUpConfirmLayer> create(int messageId, int titleId, const Buttons& buttons);
    static RefPtr<PopUpConfirmLayer> create(const std::string& message, const std::string& title,
                                            const Buttons& buttons);
    static RefPtr<PopUpConfirmLayer> create(const std::string& message, const std::string& title,
                                            std::function<void(Ref*)> onOk);
    // With a note below the message.
    static RefPtr<PopUpConfirmLayer> createWithNodeVector(int titleId, int messageId, int tipsId,
                                                          const std::vector<PopUpConfirmNodeProtocol*>& nodes);
    ~PopUpConfirmLayer() override;

    // The close button is 0, the others count from 1. The dialog closes after the call.
    void setCallBackFunc(std::function<void(int)> callback) { closeCallback = std::move(callback); }
    void setButtonClickCallBackFunc(std::function<void(int)> callback) override {
        setCallBackFunc(std::move(callback));
    }
    void setDeallocDiapatchEventName(std::string name) override { deallocEvent = std::move(name); }
    void popUpConfirmButtonCallback_buttonClicked(int index) override { closeAction(index); }

private:
    bool init() override;
    void showTexts(const std::string& message, const std::string& title);
    void addButtons(const Buttons& buttons);
    void closeAction(int index);

    std::function<void(int)> closeCallback;
    std::string deallocEvent;
};
