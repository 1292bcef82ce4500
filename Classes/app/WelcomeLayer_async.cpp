/*
 * Loads what a session needs, step by step, and then opens the menu or the tutorial's first match.
 * Most steps pass then(next) to a request: success calls the next step, failure leads back to the
 * login screen. The path runs from the stored values over the daily data, the database and the
 * equipment to the shop's offers and the rankings. Problems with local files show a notice
 * instead, which also ends at the login screen. The progress bar jumps to a fixed share at some
 * steps and measures nothing.
 */
#include "app/WelcomeLayer_async.h"

#include "NetSystem/connection/HttpUtils.h"
#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/friends/SnsDataSingleton.h"
#include "NetSystem/host/ADSdk.h"
#include "NetSystem/login/UserLoginUtils.h"
#include "NetSystem/senders/SocketSendMsgUtils_basicUserInfo.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "core/JsonConfig.h"
#include "core/KtoFileUtils.h"
#include "core/MultiLanguageUtils.h"
#include "core/SoundControl.h"
#include "economy/GameDataBaseManager.h"
#include "economy/chests/OpenChestDataManager.h"
#include "economy/equip/EquipCompensateTools.h"
#include "economy/equip/EquipDataManager.h"
#include "economy/rewards/IAPUtils.h"
#include "economy/rewards/RewardKinds.h"
#include "economy/shop/MenuShopData2022.h"
#include "kit/Files.h"
#include "match/tutorial/TutorialSystem.h"
#include "menu/MainLayer5.h"
#include "online/VSCmdCenter.h"
#include "simulation/Global.h"
#include "social/NetRankDataMgr.h"
#include "ui/base/CommonUtils.h"
#include "ui/dialogs/PopUpLayerNew.h"

namespace {

constexpr int lastLegacyVersion = 379;  // last version of the config data with legacy equipment

}  // namespace

bool WelcomeLayer_async::init() {
    if (!BaseLayer::init()) return false;
    initRootNode("LoginLayer/Welcome_cn.csb", true);
    showProgress(0.1f);
    return true;
}

void WelcomeLayer_async::onEnterTransitionDidFinish() {
    BaseLayer::onEnterTransitionDidFinish();
    Global::In().initData();
    // The pause gives the screen time to appear before the loading starts.
    after(0.2f, [this] { preLoad(); });
}

void WelcomeLayer_async::preLoad() {
    HttpUtils::sendErrorMsg();
    SoundControl::sharedCenter()->globalLoad();
    // Has to come before the steps that use the store: until the values arrive, it returns
    // defaults and drops writes of single keys.
    store().preGetAllNetUserDefault(then(&WelcomeLayer_async::resetDailyData));
}

void WelcomeLayer_async::resetDailyData() {
    showProgress(0.5f);
    Global::In().initDays(then(&WelcomeLayer_async::loadData));
}

// A phone's package isn't a folder, so the database is copied out of it.
void WelcomeLayer_async::loadData() {
    showProgress(0.7f);
    const std::string database = Files::writableFolder() + "deduzezar500.db";
    if (!KtoFileUtils::copyFile_WithFullPath(Files::fullPath("riruvudur.db"), database))
        return showError(text::diskIsFull);
    if (!GameDataBaseManager::getInstance()->openDataBaseWithFullPath(database))
        return showError(text::filesAreDamaged);
    JsonConfig::initParams();
    // Version 379 still goes through the compensation, which must finish before the equipment is
    // loaded; version 380 skips it.
    const bool hasLegacyEquipment = NetDataCenter::getInstance()->getUserInfo().lastDBVersion <= lastLegacyVersion;
    if (!hasLegacyEquipment) return loadEquipment();
    EquipCompensateTools::getInstance()->tryCompensateStep01_network(then(&WelcomeLayer_async::loadEquipment));
}

void WelcomeLayer_async::loadEquipment() {
    EquipDataManager::getInstance()->initNetworkData_network(then(&WelcomeLayer_async::drawDailyOffers));
}

void WelcomeLayer_async::showError(int textId) {
    const RefPtr<PopUpLayerNew> notice = PopUpLayerNew::create("", getStringWithId(textId));
    notice->showOnlyYesBtnWithInfo(getStringWithId(text::gotIt), EN_POP_UP_BUTTON_STYLE::Default);
    // Loading doesn't go on after the notice, as the later steps need the files.
    notice->setButtonClickCallBackFunc([](int) { CommonUtils::transToLoginScene(false); });
    openPopUp(notice);
}

// The offers depend on the player's equipment, so that is loaded first.
void WelcomeLayer_async::drawDailyOffers() {
    showProgress(0.8f);
    MenuShopData2022::setDailyRes(then(&WelcomeLayer_async::finish));
}

void WelcomeLayer_async::finish() {
    showProgress(1);
    const std::string& name = ADSdk::getInstance()->socialUserName;
    // Empty unless the host has reported a name, and then there is nothing to send.
    if (!name.empty()) {
        SocketSendMsgUtils_basicUserInfo::sendMsg_setBasicUserThirdPartyNameInfo("googleUserName", name);
    }
    Global::setPushForPlay();
    Global::In().preHandelGameCoinfig();
    Global::In().initPlayerData();
    OpenChestDataManager::getInstance()->initData_auto_network();
    RewardKind::check();
    IAPUtils::getInstance()->initIAP();
    SnsDataSingleton::reqApplyFriendData();
    // The only call here that is waited for. Those above get no callback, so the game can open
    // before their replies are in.
    NetRankDataMgr::getInstance()->init_network(then(&WelcomeLayer_async::enterGame));
}

void WelcomeLayer_async::enterGame() {
    VSCmdCenter::getInstance()->loginAndInit();
    ADSdk::getInstance()->trackGameEvent("user_login_sever", {});

    TutorialSystem& tutorial = TutorialSystem::In();
    tutorial.init();
    // The tutorial changes to the match by itself, so the menu isn't created and this screen isn't
    // removed here.
    if (tutorial.isFirstMatchPending()) return tutorial.switchInGamelayer();
    // Adds the menu below this screen, which then disappears.
    getParent()->addChild(MainLayer5::create(MainLayer5::Main), -1);
    // Must stay last: the parent is needed to add the menu, and the removal may destroy this
    // layer.
    removeFromParent();
}

// Makes a callback that continues with `next`. If the screen is gone when the reply comes, nothing
// happens, not even the return to the login. After a failure the saved login is cleared first, so
// that the login screen doesn't try it again at once.
std::function<void(bool)> WelcomeLayer_async::then(void (WelcomeLayer_async::*next)()) {
    return [screen = weak(this), next](bool succeeded) {
        if (!screen) return;
        if (succeeded) return (screen.get()->*next)();
        UserLoginUtils_autoLogin::clearLoginedUserThirdPartyInfo();
        CommonUtils::transToLoginScene(false);
    };
}

void WelcomeLayer_async::showProgress(float share) {
    // The bar is full at a scale of 11.5, so a share of 0.5 gives 5.75.
    constexpr float fullScale = 11.5f;
    find<Node>("loading_Bar")->setScaleX(fullScale * share);
}
