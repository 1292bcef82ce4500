#pragma once

#include "ui/base/BaseLayer.h"

namespace ui {
class Button;
}

// The first screen of every session: two friends in a rally, and the button that signs the player in.
class UserLoginLayer_V2 : public BaseLayer {
public:
    static RefPtr<UserLoginLayer_V2> create(bool automaticGuest) { return make<UserLoginLayer_V2>(automaticGuest); }
    using BaseLayer::init;
    virtual bool init(bool automaticGuest);
    void onEnterTransitionDidFinish() override;
    void keyBackCallBack() override;

    virtual void guestLoginButtonClicked();

private:
    void playAnimation(const std::string& name);
    void bindButtons();
    void showLoginButtons();

    ui::Button* guestButton = nullptr;
    Node* dimming = nullptr;
    bool automaticGuest = false;
};
