#pragma once

#include <functional>

#include "ui/dialogs/SmallPopUp.h"

struct PopUpContent;

// A question with yes, no and close. While it is open the back key closes it.
class PopUpLayer : public BaseLayer {
public:
    static RefPtr<PopUpLayer> create(popUpType type) { return make<PopUpLayer>(type); }
    // A negative number leaves the text that the scene file has.
    static RefPtr<PopUpLayer> create(int messageId, int titleId, int yesTextId, int noTextId) {
        return make<PopUpLayer>(messageId, titleId, yesTextId, noTextId);
    }
    using BaseLayer::init;
    bool init(popUpType type);
    bool init(int messageId, int titleId, int yesTextId, int noTextId);

    // 0 for the close button and the back key, 1 for no, 2 for yes. The dialog closes after the call.
    std::function<void(int tag)> clickCallback;

    void btnCallBack(Ref* sender, int tag);
    void diamondBtnCallBack(Ref* sender);

private:
    bool open(const std::string& sceneFile);
    void show(const PopUpContent& content);
    void setCaption(const std::string& button, int textId);
    void showTwoOffers();
    void finish();
};
