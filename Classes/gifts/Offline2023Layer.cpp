/*
 * Shows the two pop-ups for offline rewards and carries a tap through to the collected rewards.
 * The shared base fills the list and collects it, while each subclass decides in
 * setButtonsEnabled() which buttons can be used. The pop-up for an absence fills its list once a
 * start time is stored, and opens the quick pop-up from its second button. The quick pop-up fills
 * its list at once and collects after the video.
 */
#include "gifts/Offline2023Layer.h"

#include "NetSystem/host/ADSdk.h"
#include "core/MultiLanguageUtils.h"
#include "core/tables/Tables.h"
#include "economy/league/League2021Layer.h"
#include "economy/rewards/ItemIcon2023Help.h"
#include "engine/loop/Events.h"
#include "engine/ui/Button.h"
#include "engine/ui/ListView.h"
#include "gifts/RewardCells.h"
#include "kit/KeyValueStore.h"
#include "ui/base/BaseNode.h"
#include "ui/base/CommonUtils.h"

namespace {

const cfg::CommConfig& config() { return cfg::Tables::In().common(); }

void showReward(Node* cell, std::pair<int, int> reward) {
    const auto [rid, amount] = reward;
    ItemIcon2023Help::fitIcon(rid, *BaseNode::find<Node>(cell, "icon"), BaseNode::find<Node>(cell, "Bg"));
    BaseNode::find<ui::Text>(cell, "CountText")->setString("x" + std::to_string(amount));
}

void showDuration(ui::Text* text, int id, int seconds) {
    CommonUtils::localizeText(text, fillText(getStringWithId(id), {getDurationText(seconds)}), 0);
}

}  // namespace

std::string getDurationText(int seconds) {
    constexpr struct {
        int unitSeconds, maxCount, textId;
    } parts[] = {{86400, 10000, text::days}, {3600, 24, text::hours}, {60, 60, text::minutes}, {1, 60, text::seconds}};
    std::string text;
    for (const auto& [unitSeconds, maxCount, textId] : parts) {
        // The modulus drops what the larger units have counted: 3725 seconds give 3725 / 3600 = 1
        // hour, 3725 / 60 = 62 and 62 % 60 = 2 minutes, and 3725 % 60 = 5 seconds.
        const int count = seconds / unitSeconds % maxCount;
        // Units of 0 are left out, except for the seconds when nothing else has been written: a
        // duration of 0 still gives a text.
        if (count > 0 || (unitSeconds == 1 && text.empty())) text += std::to_string(count) + getStringWithId(textId);
    }
    return text;
}

// ---- Shared by both pop-ups

bool OfflinePopUp::init(const std::string& file, bool quick) {
    isQuick = quick;
    return GiftPopUp::init(file, "ON");
}

void OfflinePopUp::initList() {
    constexpr CellRow row = {"2023Offline/OfflineItem5.csb", "Item_", {380, 70}, {}};
    // receive() hands back this same list, so the player gets what the cells show.
    rewards = OfflineDataSingleton::getOfflineReward2(isQuick);
    const std::vector<Node*> cells = addCells(*find<ui::ListView>("ListView_1"), row, rewards.size());
    for (size_t i = 0; i < cells.size(); ++i) showReward(cells[i], rewards[i]);
    find<Node>("Nothing")->setVisible(rewards.empty());
    // Has to follow the filling of the list, because the subclasses ask hasRewards() here.
    setButtonsEnabled(true);
    Events::In().dispatch(OfflineDataSingleton::redPointEvent);
}

void OfflinePopUp::receive() {
    // Blocks a second tap while the request runs. A failure enables the buttons again for another
    // try; a success closes the pop-up instead.
    setButtonsEnabled(false);
    const auto onReceived = [this](bool succeeded) {
        if (!succeeded) return setButtonsEnabled(true);
        Events::In().dispatch(OfflineDataSingleton::redPointEvent);
        close();
    };
    OfflineDataSingleton::receiveOfflineReward(rewards, isQuick, ifAlive(this, onReceived));
}

// ---- Rewards for an absence

bool Offline2023Layer::init() {
    if (!OfflinePopUp::init("2023Offline/2023Offline.csb", false)) return false;
    KeyValueStore::set("hasShowOfflineReward", true);
    bindUI();
    // The list waits for this because the time away is counted from the stored start. If storing
    // it fails, the list stays empty and RecBtn stays disabled.
    OfflineDataSingleton::InitOfflineTime(ifAlive(this, [this](bool succeeded) {
        if (succeeded) initList();
    }));
    return true;
}

void Offline2023Layer::bindUI() {
    setTextWithLanguage(find<ui::Text>("TextRankTitle"), League2021Layer::getRankLevelTitle());
    const std::string rate =
        std::to_string(OfflineDataSingleton::getOfflineHour()) + "/" + getStringWithId(text::hours);
    CommonUtils::localizeText(find<ui::Text>("TextHour"), rate, 0);
    showDuration(find<ui::Text>("TextTimeTip"), text::fullAfter, config().offlineMaxSeconds);
    onTap("RecBtn", [this] { receive(); });
    onTap("QuickRecBtn", [this] { quickRecCallBack(); });
    // The list is still empty at this point, so RecBtn stays disabled and just the quick button
    // can become usable.
    setButtonsEnabled(true);
    showTime();
}

void Offline2023Layer::showTime() {
    showDuration(find<ui::Text>("TextRecTip"), text::timeAway, OfflineDataSingleton::getOfflineSecond());
    // Schedules itself again, so the shown time goes on counting until getOfflineSecond() reaches
    // its limit.
    after(1, [this] { showTime(); });
}

void Offline2023Layer::setButtonsEnabled(bool on) {
    find<ui::Button>("RecBtn")->setEnabled(on && hasRewards());
    // The daily limit holds for quick rewards alone; the button doesn't depend on the list shown
    // here.
    const bool isLeftToday = OfflineDataSingleton::getOfflineAdCount() < config().offlineQuickDailyMax;
    find<ui::Button>("QuickRecBtn")->setEnabled(on && isLeftToday);
}

void Offline2023Layer::quickRecCallBack() {
    const RefPtr<Offline2023AdLayer> quick = Offline2023AdLayer::create();
    // The count of quick rewards may have risen while the other pop-up was open, so the buttons
    // are judged again when it closes.
    quick->closeCallback = ifAlive(this, [this] { setButtonsEnabled(true); });
    openPopUp(quick);
}

// ---- Quick rewards

bool Offline2023AdLayer::init() {
    if (!OfflinePopUp::init("2023Offline/2023OfflineByAd.csb", true)) return false;
    showDuration(find<ui::Text>("TextRecTip"), text::rewardsRightNow, config().offlineQuickSeconds);
    onTap("QuickRecBtn", [this] { adCallBack(); });
    initList();
    return true;
}

void Offline2023AdLayer::setButtonsEnabled(bool on) {
    ADSdk::enableVideoButton(*find<ui::Button>("QuickRecBtn"), "free", on && hasRewards());
}

// A video watched to its end is rewarded even if the pop-up has closed meanwhile.
void Offline2023AdLayer::adCallBack() {
    setButtonsEnabled(false);
    ADSdk::getInstance()->playVideoWithCallBack(
        [kept = RefPtr<Offline2023AdLayer>(this)](bool isWatched) {
            if (!isWatched) return kept->setButtonsEnabled(true);
            ADSdk::getInstance()->trackGameEvent("ad_play", {{"ad_type", "offline_reward"}, {"count", 1}});
            kept->receive();
        },
        "main");
}
