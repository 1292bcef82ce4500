/*
 * Shows one platform button, chosen by country, and lets each pop-up decide what a tap on it does.
 * The shared init loads the scene and wires both buttons to the virtual onPlatform. One pop-up
 * answers with a third-party login, the other with a payment that is made once. Both close
 * themselves when the result arrives.
 */
#include "dormant/dialogs/BindPopUps.h"

#include "NetSystem/connection/Batch.h"
#include "NetSystem/connection/HttpDataManager.h"
#include "NetSystem/login/UserLoginUtils.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "core/MultiLanguageUtils.h"
#include "economy/GameDataBaseManager.h"
#include "engine/loop/Events.h"
#include "engine/ui/Button.h"

namespace {

constexpr int reward = 100;  // diamonds

}  // namespace

bool BindPopUp::init(const std::string& sceneFile) {
    if (!BaseLayer::init()) return false;
    initRootNode(sceneFile, true);
    const bool isChina = HttpDataManager::isCountryCodeChina();
    const auto bind = [this](const char* name, bool isShown, HttpUserInfo::EN_ACCOUNT_TYPE type) {
        ui::Button* const button = find<ui::Button>(name);
        button->setVisible(isShown);
        // Copies `button` and `type`, because the tap comes long after init has returned.
        onTap(*button, [=, this] {
            button->setEnabled(false);  // the answer closes the pop-up
            onPlatform(type);
        });
    };
    // The two conditions are opposites, so just one of the buttons is visible.
    bind("WxBtn", isChina, HttpUserInfo::WeChat);
    bind("FbBtn", !isChina, HttpUserInfo::Facebook);
    setTextWithLanguage(find<ui::Text>("Txt_Title"), isChina ? text::weChatLogin : text::linkAccount);
    return true;
}

void PopUpConfirmBindTips::thirdPartyLogin_Bind(HttpUserInfo::EN_ACCOUNT_TYPE type) {
    // The login can answer after the pop-up is gone, hence ifAlive. The same function serves both
    // outcomes, so the pop-up closes whether or not the login succeeds.
    const auto close = ifAlive(this, [this] { leave(); });
    UserLoginUtils_common::thirdPartyLogin(type, EN_LOGIN_TYPE::BindAccount, close, close);
}

void PopUpConfirmGetBindRewards::receiveRewards() {
    // The reward was taken before: closes without paying or dispatching the event.
    if (store().getNewestDataForKey(key::bindRewardTaken)) return leave();
    const Batch batch("PopUpConfirmGetBindRewards::receiveRewards", ifAlive(this, [this](bool succeeded) {
                          // Other code hears of the binding only after success, but the pop-up
                          // closes in either case.
                          if (succeeded) Events::In().dispatch("BindThirdPartyAccount");
                          leave();
                      }));
    GameDataBaseManager::getInstance()->addDaimond_network(reward, "bind", nullptr, {.isShown = true});
    // Stored along with the payment, so the check at the top stops the next attempt.
    store().setDataForKey(key::bindRewardTaken, true);
}
