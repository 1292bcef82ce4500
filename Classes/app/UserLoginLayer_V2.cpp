/*
 * Leads from a fresh screen to a signed-in player. Once the transition is over, it resets the
 * data, builds the screen and asks for a connection; the first success leads to chooseLogin(),
 * which demands an update, signs in with the saved account or shows the buttons. A sign-in ends in
 * enterWelcomeScene(), whether a callback or the event reports it. `isConnected` and `isLeaving`
 * keep these steps from running twice. Replies may come after the screen is gone, so their
 * callbacks are wrapped in ifAlive().
 */
#include "app/UserLoginLayer_V2.h"

#include <utility>

#include "NetSystem/connection/HttpDataManager.h"
#include "NetSystem/connection/HttpUtils.h"
#include "NetSystem/host/ADSdk.h"
#include "NetSystem/login/ResetDataUtils.h"
#include "NetSystem/login/UserLoginUtils.h"
#include "NetSystem/login/UserLoginUtils_requestConnect.h"
#include "app/GameApplication.h"
#include "app/WelcomeLayer_async.h"
#include "core/Helpers.h"
#include "core/MultiLanguageUtils.h"
#include "core/SoundControl.h"
#include "core/WStringUtils.h"
#include "engine/loop/Director.h"
#include "engine/loop/Events.h"
#include "engine/scene/Timeline.h"
#include "engine/tree/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "simulation/Global.h"
#include "ui/base/Loading.h"
#include "ui/base/ModalLayer.h"
#include "ui/dialogs/PopUpLayerNew.h"

using NetModelSpace::UserLoginParameter;

namespace {

constexpr const char* sceneFile = "Riruvudur/LoginLayer/LoginLayer.csb";

// Each login method has a button; this edition only offers the publisher's accounts.
struct LoginMethod {
    HttpUserInfo::EN_ACCOUNT_TYPE type;
    const char *button, *icon, *caption;
    int textId;
};
// bindButtons() looks up the nodes of every row, so a new row needs its nodes in the scene file.
// showLoginButtons() makes only the publisher's button visible.
constexpr LoginMethod loginMethods[] = {
    {HttpUserInfo::Publisher, "GuestLoginBtn", "GuestLoginIcon", "GuestLoginBtnText", text::play},
    {HttpUserInfo::Facebook, "FacebookLoginBtn", "FacebookLoginBtnIcon", "FacebookLoginBtnText", text::play},
    {HttpUserInfo::WeChat, "WeixinLoginBtn", "WeixinLoginBtnIcon", "WeixinLoginBtnText", text::weChatLogin},
    {HttpUserInfo::Apple, "AppleLoginBtn", "AppleLoginBtnIcon", "AppleLoginBtnText", text::appleSignIn},
};

// Centres icon and caption together; shrinks a long caption.
void arrange(const ui::Button& button, Node& icon, ui::Text& caption) {
    // With a button 200 wide and an icon of 40, the room for the caption is 200 - 40 - 5 - 10 =
    // 145. A caption of 100 gets a margin of 5 + 45 / 2 = 27.5: the icon's centre is at 47.5, and
    // the caption runs from 72.5 to 172.5, which leaves 27.5 on the right as well. A caption of
    // 290 is scaled by 0.5, and the margin stays at 5.
    constexpr float gap = 5, minMargin = 5;
    const float iconWidth = icon.getBoundingBox().size.width;
    const float room = button.getContentSize().width - iconWidth - gap - 2 * minMargin;
    const float width = caption.getContentSize().width;
    if (width > room) caption.setScale(room / width);
    const float margin = minMargin + std::max(room - width, 0.f) / 2;
    // Only the horizontal anchors change, so the heights set in the scene file still hold.
    icon.setAnchorPoint({0.5f, icon.getAnchorPoint().y});
    icon.setPositionX(margin + iconWidth / 2);
    caption.setAnchorPoint({0, caption.getAnchorPoint().y});
    caption.setPositionX(margin + iconWidth + gap);
}

}  // namespace

// Replies that are still on their way must not call back into a destroyed screen.
UserLoginLayer_V2::~UserLoginLayer_V2() { HttpUtils::clearAllCallbacks(); }

bool UserLoginLayer_V2::init(bool automatic) {
    automaticGuest = automatic;
    return BaseLayer::init();
}

// ---- The screen

void UserLoginLayer_V2::onEnterTransitionDidFinish() {
    BaseLayer::onEnterTransitionDidFinish();
    // The order of these steps matters: the buttons are looked up below the root node, and the
    // network listeners read `dimming`, which bindButtons() sets.
    ResetDataUtils::resetAllData();
    initRootNode(sceneFile, true);
    playAnimation("DefaultState");
    bindButtons();
    listen();
    SoundControl::sharedCenter()->myPlayBackgroundMusic(musicTrack, true);
    // Shows the screen before connecting.
    after(0.12f, [this] {
        requestConnect();
        // Also marks that the first attempt was made. Until then, listen() ignores changes of the
        // network.
        dimming->setVisible(false);
    });
}

void UserLoginLayer_V2::onExitTransitionDidStart() {
    BaseLayer::onExitTransitionDidStart();
    // The layer can outlive its exit for a while. Without this, a change of the network could
    // start another attempt to connect.
    UserLoginUtils_requestConnect::reset();
    Events::notifications().removeAllOf(this);
}

void UserLoginLayer_V2::playAnimation(const std::string& name) {
    const RefPtr<Timeline> timeline = Timeline::load(sceneFile);
    timeline->play(name, false);
    rootNode->runAction(timeline);
}

void UserLoginLayer_V2::bindButtons() {
    dimming = find<Node>("bgBlack");
    for (const LoginMethod& method : loginMethods) {
        auto* const button = find<ui::Button>(method.button);
        onTap(*button, [this, type = method.type] { thirdPartyLoginButtonClicked(type); });
        enableButtonScaleAct(button, 0.1f);
        // Hidden until showLoginButtons(), so no tap can start a sign-in while the game connects
        // or tries the saved account.
        button->setVisible(false);
        std::string text = getStringWithId(method.textId);
        if (method.type != HttpUserInfo::Apple) WStringUtils::toUpperCase(text);
        auto* const caption = find<ui::Text>(method.caption);
        // The text must be set before arrange(), which measures it.
        caption->setString(text);
        arrange(*button, *find<Node>(method.icon), *caption);
    }
    auto* const ageBadge = find<ui::Button>("cadpaBtn");
    onTap(*ageBadge, [this] { showAgeTips(); });
    ageBadge->setVisible(false);
}

void UserLoginLayer_V2::showLoginButtons() {
    playAnimation("ShowBtnAnim");
    find<Node>("GuestLoginBtn")->setVisible(true);
    auto* const ageBadge = find<ui::Button>("cadpaBtn");
    // The same check selects the picture in showAgeTips(), so badge and tips belong together.
    if (ADSdk::getInstance()->isMirdelHuaWei()) ageBadge->setPictures("ResourcesV300/12+.png");
    ageBadge->setVisible(true);
}

void UserLoginLayer_V2::showAgeTips() {
    const bool forTwelve = ADSdk::getInstance()->isMirdelHuaWei();
    const RefPtr<Sprite> tips = Sprite::create(forTwelve ? "ResourcesV300/bg_Age_Appropriate_Tips_12.png"
                                                         : "ResourcesV300/bg_Age_Appropriate_Tips.png");
    tips->setPosition({m_screenSize.width / 2, m_screenSize.height / 2});
    const RefPtr<ModalLayer> background = ModalLayer::create({27, 36, 64, 150});
    background->addChild(tips);
    addChild(background);

    const RefPtr<ui::Button> close = ui::Button::create("ResourcesV300/btn_Close.png");
    const Size size = tips->getContentSize(), ofClose = close->getContentSize();
    close->setName("closeAgeTips");
    // Puts the button's edges 5 from those of the picture: with a picture of 600 x 400 and a
    // button of 40 x 40, its centre is at (575, 375).
    close->setPosition({size.width - 5 - ofClose.width / 2, size.height - 5 - ofClose.height / 2});
    // A plain pointer, as the background itself stores this function: a counted reference would
    // keep it alive forever. Removing the background takes the tips and the button along.
    const auto leave = [background = background.get()] { background->removeFromParent(); };
    background->backCallback = leave;
    onTap(*close, leave);
    tips->addChild(close);
}

void UserLoginLayer_V2::keyBackCallBack() { ADSdk::getInstance()->onExit(); }

// ---- The connection

void UserLoginLayer_V2::listen() {
    Events::In().listen(
        signedInEvent, [this](void*) { enterWelcomeScene(); }, this);
    for (const char* change : {"networkOn", "networkOff"}) {
        Events::notifications().listen(
            change,
            [this](void*) {
                // A change in either direction starts a new attempt, but only after the delayed
                // first one, while there is no connection and while no other attempt is running.
                const bool isWaiting = !dimming->isVisible() && !isConnected;
                if (isWaiting && !UserLoginUtils_requestConnect::isBusy()) requestConnect();
            },
            this);
    }
}

void UserLoginLayer_V2::requestConnect() {
    UserLoginUtils_requestConnect::requestConnectWithCallback(ifAlive(this, [this] {
        // exchange() returns the former value, so only the first success chooses a login. A later
        // one doesn't disturb a sign-in that has begun.
        if (!std::exchange(isConnected, true)) chooseLogin();
    }));
}

// ---- The sign-in

void UserLoginLayer_V2::chooseLogin() {
    // Checked before anything else, so that an outdated game doesn't sign in, not even with a
    // saved account.
    if (HttpDataManager::shouldPopUpUpdateVersionLayer()) return popUpUpdateToNewVersionNew();
    // The buttons stay hidden during this attempt and appear if it fails. The player then has to
    // tap, even if `automaticGuest` is set.
    if (UserLoginUtils_autoLogin::autoLoginWithSavedAccount()) {
        const auto onSuccess = ifAlive(this, [this] { enterWelcomeScene(); });
        const auto onFailure = ifAlive(this, [this] { showLoginButtons(); });
        return UserLoginUtils_thirdPartyLogin::thirdPartyLoginWithCallback(
            *HttpDataManager::getHttpUserInfoModel(), UserLoginParameter::LoginScreen, onSuccess, onFailure);
    }
    showLoginButtons();  // also for an automatic guest: no callback tells when his sign-in is cancelled
    if (automaticGuest) guestLoginButtonClicked();
}

void UserLoginLayer_V2::guestLoginButtonClicked() { thirdPartyLoginButtonClicked(HttpUserInfo::Publisher); }

void UserLoginLayer_V2::thirdPartyLoginButtonClicked(HttpUserInfo::EN_ACCOUNT_TYPE type) {
    const auto onSuccess = ifAlive(this, [this] { enterWelcomeScene(); });
    // No callback for a failure: the buttons are still visible, so the player can simply try
    // again.
    UserLoginUtils_common::thirdPartyLogin(type, UserLoginParameter::LoginScreen, onSuccess, nullptr);
}

void UserLoginLayer_V2::popUpUpdateToNewVersionNew() {
    const RefPtr<PopUpLayerNew> popUp =
        PopUpLayerNew::create(getStringWithId(text::newVersion), getStringWithId(text::updateToPlay));
    popUp->showYesAndNoBtnsWithInfos(getStringWithId(text::updateNow), EN_POP_UP_BUTTON_STYLE::Default,
                                     getStringWithId(text::no), EN_POP_UP_BUTTON_STYLE::Red);
    popUp->setButtonClickCallBackFunc([this](int tag) {
        // Both answers bring the question back; only Yes opens the download first. No path leads
        // from here to the sign-in.
        if (EN_POP_UP_LAYER_BUTTON_TAG(tag) == EN_POP_UP_LAYER_BUTTON_TAG::Yes) ADSdk::goToDownloadNewVersion();
        // Asks again: without the update, the player can't continue.
        after(0.5f, [this] { popUpUpdateToNewVersionNew(); });
    });
    openPopUp(popUp);
}

void UserLoginLayer_V2::enterWelcomeScene() {
    // The same sign-in can be reported by its callback and by signedInEvent. Only the first report
    // changes the scene.
    if (std::exchange(isLeaving, true)) return;
    // A second pending sign-in would start another session.
    ADSdk::getInstance()->m_loginCallBack = nullptr;
    Director::In().replaceScene(createScene(WelcomeLayer_async::create()));
}
