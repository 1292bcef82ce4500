#pragma once

#include <functional>
#include <string>
#include <vector>

#include "dormant/dialogs/PopUpConfirmButton.h"
#include "dormant/dialogs/WithDestructionEvent.h"
#include "ui/dialogs/Dialog.h"

// Interface of custom nodes that replace the buttons.
class PopUpConfirmNodeProtocol {
public:
    virtual ~PopUpConfirmNodeProtocol() = default;
    virtual void setIndexAndDelegate(int index, PopUpConfirmButtonProtocol* delegate) = 0;
    virtual Size getNodeSize() = 0;
    virtual float getGapWidth() = 0;
    virtual float getHeightRatio() = 0;  // vertical position in the panel, 0 to 1
};

// The general confirm dialog: title, message, a row of buttons in the middle, and a close button.
class PopUpConfirmLayer : public WithDestructionEvent<Dialog>, public PopUpConfirmButtonProtocol {
public:
    using Buttons = std::vector<PopUpConfirmInfo>;

    // By text numbers; a negative one stands for no text.
    static RefPtr<PopUpConfirmLayer> create(int messageId, int titleId, const Buttons& buttons);
    static RefPtr<PopUpConfirmLayer> create(const std::string& message, const std::string& title,
                                            const Buttons& buttons);
    static RefPtr<PopUpConfirmLayer> create(const std::string& message, const std::string& title,
                                            std::function<void(Ref*)> onOk);
    // With custom nodes in place of the buttons, and a note below the message.
    static RefPtr<PopUpConfirmLayer> createWithNodeVector(int titleId, int messageId, int tipsId,
                                                          const std::vector<PopUpConfirmNodeProtocol*>& nodes);

    // The close button answers 0, the others count from 1.
    void popUpConfirmButtonCallback_buttonClicked(int index) override { answer(index); }

private:
    bool init() override;
    void showTexts(const std::string& message, const std::string& title);
    void addButtons(const Buttons& buttons);
};
