#pragma once

#include "NetSystem/connection/HttpUserInfo.h"
#include "ui/base/BaseLayer.h"

// The login screen, with which every session starts. Finds the game server, connects to it and signs the player in.
class UserLoginLayer_V2 : public BaseLayer {
public:
    // With `automaticGuest`, the sign-in starts without a tap once the game is connected.
    static RefPtr<UserLoginLayer_V2> create(bool automaticGuest) { return make<UserLoginLayer_V2>(automaticGuest); }
    ~UserLoginLayer_V2() override;
    using BaseLayer::init;
    virtual bool init(bool automaticGuest);
    void onEnterTransitionDidFinish() override;
    void onExitTransitionDidStart() override;
    void keyBackCallBack() override;

    virtual void guestLoginButtonClicked();
    virtual void thirdPartyLoginButtonClicked(HttpUserInfo::EN_ACCOUNT_TYPE type);

private:
    void playAnimation(const std::string& name);
    void bindButtons();
    void showLoginButtons();
    void showAgeTips();

    void listen();
    void requestConnect();
    void chooseLogin();
    void popUpUpdateToNewVersionNew();
    void enterWelcomeScene();

    Node* dimming = nullptr;
    bool automaticGuest = false;
    bool isConnected = false;
    bool isLeaving = false;
};
