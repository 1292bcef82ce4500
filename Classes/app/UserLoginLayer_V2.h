#pragma once

#include "NetSystem/connection/HttpUserInfo.h"
#include "ui/base/BaseLayer.h"

// The first screen of every session: two friends in a rally, and the button that signs the player in. Meanwhile it
// finds the game server and connects to it.
class UserLoginLayer_V2 : public BaseLayer {
public:
    // An automatic guest signs in as soon as there is a connection.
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
