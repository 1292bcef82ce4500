/*
 * Runs the settings page with its tabs, sound controls, links and account actions. The country
 * decides which follow page is bound, which animation shows it and what its buttons do, so these
 * three tests must agree. Sliders and the track number start from KeyValueStore. Deleting the
 * account is a chain of a question, a server request and a notice that leads to the login scene;
 * its callbacks hold no pointer to this layer.
 */
#include "menu/settings/SettingLayer.h"

#include "NetSystem/NetModels/Settings.h"
#include "NetSystem/connection/HttpDataManager.h"
#include "NetSystem/host/ADSdk.h"
#include "NetSystem/host/InterstitialAdsManager.h"
#include "NetSystem/senders/SocketSendMsgUtils_basicUserInfo.h"
#include "core/MultiLanguageUtils.h"
#include "core/SoundControl.h"
#include "engine/ui/Button.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "kit/KeyValueStore.h"
#include "menu/settings/SetCharacter.h"
#include "simulation/Global.h"
#include "ui/base/CommonUtils.h"
#include "ui/dialogs/PopUpLayer.h"
#include "ui/dialogs/PopUpLayerNew.h"

namespace {

// Tracks are numbered from 1, so the valid numbers are 1 to 3.
constexpr int tracks = 3;
constexpr int followButtons = 4;

}  // namespace

bool SettingLayer::init() {
    if (!BaseLayer::init()) return false;
    initRootNode("Riruvudur/MainLayer/SettingLayer.csb", true);
    ADSdk& host = *ADSdk::getInstance();
    bind("SettingBtn", &SettingLayer::showSettings);
    bind("CommunitesBtn", &SettingLayer::communityBtnClicked);
    bind("musicPlusBtnR", &SettingLayer::nextTrack);
    bind("musicPlusBtnL", &SettingLayer::previousTrack);
    bind("RateusBtn", &SettingLayer::showUserCenter);
    bind("Reset", &SettingLayer::askToEditCharacter);
    bind("delectData", &SettingLayer::askToDelete);
    // The address is captured by value, so a button keeps the one that was set when the page was
    // built.
    const auto bindLink = [this](const char* button, const std::string& address) {
        onTap(button, [address] { ADSdk::getInstance()->openUrl(address); });
    };
    bindLink("privacyBtn", Settings::In().privacyLink);
    bindLink("termBtn", Settings::In().termsLink);

    find<Node>("CommunitesBtn")->setVisible(host.getSwitchCn("community"));
    find<Node>("RateusBtn")->setVisible(host.getSwitchCn("userCenter"));
    // Disables what this version lacks: other languages and the page about the game.
    for (const char* off : {"AboutUSBtn", "ANM_Dot_Thumb", "Version"}) find<Node>(off)->setVisible(false);
    for (const char* off : {"language_plusBtn_L", "language_plusBtn_R"}) find<ui::Button>(off)->setEnabled(false);

    bindVolume("BgSoundSlider", "musicVolumn", SoundControl::defaultMusicVolume,
               [](float volume) { SoundControl::sharedCenter()->setMusicVolumn(volume); });
    bindVolume("EffectSoundSlider", "sfxVolumn", SoundControl::defaultEffectsVolume,
               [](float volume) { SoundControl::sharedCenter()->setSFXVolumn(volume); });
    find<ui::Text>("soundIdTxt")->setString(std::to_string(KeyValueStore::getInt("trackID", 1)));
    bindFollowButtons();
    play("setting");
    return true;
}

// The ad check hangs on destruction, so it doesn't depend on which way the page was closed.
SettingLayer::~SettingLayer() {
    InterstitialAdsManager::checkAndShowInterstitial_fromCurrentShowingSceneToMainScene(
        InterstitialAdsManager::Setting);
}

void SettingLayer::bind(const char* button, void (SettingLayer::*action)()) {
    onTap(button, [this, action] { (this->*action)(); });
}

// ---- Tabs

void SettingLayer::showTab(const char* button, const char* animation) {
    // Converted to a string because comparing two char pointers would compare addresses. The
    // chosen tab is disabled and the other enabled, so the open tab can't be tapped again.
    for (const char* tab : {"SettingBtn", "CommunitesBtn"})
        find<ui::Button>(tab)->setEnabled(std::string(tab) != button);
    play(animation);
}

void SettingLayer::communityBtnClicked() {
    showTab("CommunitesBtn", HttpDataManager::isCountryCodeChina() ? "followCN" : "follow");
    ADSdk::getInstance()->sendAdjustEvent(Settings::In().communityEvent);
}

void SettingLayer::bindFollowButtons() {
    // Only the page for the player's country gets handlers, on followBtn0 to followBtn3.
    Node* const page = find<Node>(HttpDataManager::isCountryCodeChina() ? "share_cn" : "share");
    for (int i = 0; i < followButtons; ++i) {
        onTap(page, "followBtn" + std::to_string(i), [i] { follow(i); });
    }
}

void SettingLayer::follow(int number) {
    ADSdk* const host = ADSdk::getInstance();
    const Settings& settings = Settings::In();
    if (!HttpDataManager::isCountryCodeChina()) {
        // The number indexes both lists, so each needs an entry for 0 to 3, in the order of the
        // buttons.
        host->sendAdjustEvent(settings.followEvents.at(size_t(number)));
        return host->openUrl(settings.followPages.at(size_t(number)));
    }
    if (number == 0) return host->followWeChat();
    if (number == 3) return host->openUrl(settings.microblogPage);
    // Only 1 and 2 get here: 1 shares with friends, 2 to Moments.
    host->shareToPlatform(number == 1 ? SharePlatform::Friends : SharePlatform::Moments, getShareUrl(), nullptr);
}

// ---- Sound

void SettingLayer::bindVolume(const char* name, const char* key, float fallback, void (*apply)(float)) {
    auto* const slider = find<ui::Slider>(name);
    // Volumes are stored as fractions and shown as percentages: 0.5 puts the slider at 50, and the
    // listener divides by 100 again. The position is set before the listener is added, so
    // restoring it doesn't call apply.
    slider->setPercent(100 * KeyValueStore::getFloat(key, fallback));
    slider->addEventListener([slider, apply](Node&, int) { apply(slider->getPercent() / 100); });
}

void SettingLayer::playTrack(int step) {
    // Wraps around at both ends. From track 3 a step of 1 gives (3 + 1 + 3 - 1) % 3 + 1 = 1; from
    // track 1 a step of -1 gives (1 - 1 + 3 - 1) % 3 + 1 = 3. Without the added tracks, the latter
    // would be a negative remainder and yield 0.
    const int track = (KeyValueStore::getInt("trackID", 1) + step + tracks - 1) % tracks + 1;
    KeyValueStore::set("trackID", track);
    find<ui::Text>("soundIdTxt")->setString(std::to_string(track));
    // The name is built from the number, so track 2 plays MainMusic2, and raising the number of
    // tracks needs a sound of the matching name.
    musicTrack = "MainMusic" + std::to_string(track);
    SoundControl::sharedCenter()->myStopBackMusic();
    SoundControl::sharedCenter()->myPlayBackgroundMusic(musicTrack, true);
}

// ---- The account

void SettingLayer::showUserCenter() { ADSdk::getInstance()->showUserCenter(); }

void SettingLayer::askToEditCharacter() {
    constexpr int newLook = 5, yes = 2;
    // An answer other than yes opens nothing. The callback captures nothing, so it doesn't need
    // this layer to be alive.
    openPopUp(PopUpLayer::create(newLook))->setButtonClickCallBackFunc([](int answer) {
        if (answer == yes) openPopUp(SetCharacter::create());
    });
}

void SettingLayer::askToDelete() {
    const auto question =
        PopUpLayerNew::create(getStringWithId(text::deleteData), getStringWithId(text::reallyDeleteData));
    question->showYesAndNoBtnsWithInfos(getStringWithId(text::yes), EN_POP_UP_BUTTON_STYLE::Default,
                                        getStringWithId(text::no), EN_POP_UP_BUTTON_STYLE::Red);
    // This dialog reports its buttons by tag, unlike the plain number in askToEditCharacter. Only
    // Yes sends the request.
    question->setButtonClickCallBackFunc([](int answer) {
        if (answer == int(EN_POP_UP_LAYER_BUTTON_TAG::Yes)) deleteData();
    });
    openPopUp(question);
}

// If the server refuses, the request shows a notice, and nothing is deleted.
void SettingLayer::deleteData() {
    SocketSendMsgUtils_basicUserInfo::sendMsg_clearData([](bool succeeded) {
        if (!succeeded) return;
        const auto notice =
            PopUpLayerNew::create(getStringWithId(text::deleteData), getStringWithId(text::dataDeleted));
        notice->showOnlyYesBtnWithInfo(getStringWithId(text::exit), EN_POP_UP_BUTTON_STYLE::Default);
        // The answer isn't examined, because the notice has a single button.
        notice->setButtonClickCallBackFunc([](int) { CommonUtils::transToLoginScene(false); });
        openPopUp(notice);
    });
}
