#pragma once

#include "NetSystem/connection/HttpUserInfo.h"
#include "ui/base/BaseLayer.h"

// Base of the pop-ups about binding a social account: one button, for the platform of the player's country.
class BindPopUp : public BaseLayer {
protected:
    using BaseLayer::init;
    bool init(const std::string& sceneFile);

private:
    virtual void onPlatform(HttpUserInfo::EN_ACCOUNT_TYPE type) = 0;
};

// Asks a guest to bind a social account.
class PopUpConfirmBindTips : public BindPopUp {
public:
    static RefPtr<PopUpConfirmBindTips> create() { return make<PopUpConfirmBindTips>(); }
    bool init() override { return BindPopUp::init("PopUpConfirmBindTips.csb"); }

private:
    void onPlatform(HttpUserInfo::EN_ACCOUNT_TYPE type) override { thirdPartyLogin_Bind(type); }
    void thirdPartyLogin_Bind(HttpUserInfo::EN_ACCOUNT_TYPE type);
};

// Rewards a player once for a bound account.
class PopUpConfirmGetBindRewards : public BindPopUp {
public:
    static RefPtr<PopUpConfirmGetBindRewards> create() { return make<PopUpConfirmGetBindRewards>(); }
    bool init() override { return BindPopUp::init("PopUpConfirmGetBindRewards.csb"); }

private:
    void onPlatform(HttpUserInfo::EN_ACCOUNT_TYPE) override { receiveRewards(); }
    void receiveRewards();
};
