/*
 * Decides after a win whether to ask for a rating, and pays for the first one. showRate checks the
 * online switch, the stored flag and the number of wins before it opens the pop-up, whose answer
 * goes to rateCallBack. The flag links the two: it is set once the payment succeeds, and from then
 * on showRate stays silent.
 */
#include "dormant/dialogs/RatePrompt.h"

#include "NetSystem/host/ADSdk.h"
#include "NetSystem/store/OnlineParamCenter.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "economy/GameDataBaseManager.h"
#include "kit/KeyValueStore.h"
#include "ui/dialogs/PopUpLayer.h"

namespace {

constexpr int question = 0;  // type of the pop-up
constexpr int reward = 500;  // coins
constexpr const char* ratedKey = "newVersionRated";

}  // namespace

bool RatePrompt::showRate() {
    const OnlineParam& param = OnlineParamCenter::getInstance()->getOnlineParam();
    const bool isOn = param.rateSwitch == "normal" || param.rateSwitch == "noGold";
    if (!isOn || KeyValueStore::getBool(ratedKey)) return false;
    const int won = store().getDataForKey(key::matchesWon);
    // `won` lacks the current match. With showRateMatchWinCnt at 5 it asks when 4 wins are stored;
    // 19 and 49 stand for the 20th and 50th win.
    if (won + 1 != param.showRateMatchWinCnt && won != 19 && won != 49) return false;
    KeyValueStore::set("lastRateShowInMatch", won + 1);
    openPopUp(PopUpLayer::create(question))->setButtonClickCallBackFunc(rateCallBack);
    return true;
}

void RatePrompt::rateCallBack(int answer) {
    constexpr int yes = 2;
    if (answer < yes) return;
    ADSdk::getInstance()->rate();
    if (KeyValueStore::getBool(ratedKey)) return;
    const auto onPaid = [](bool succeeded, bool) {
        // After a failed payment the flag stays unset, so the player can be asked and paid again
        // later.
        if (succeeded) KeyValueStore::set(ratedKey, true);
    };
    GameDataBaseManager::getInstance()->addCoin_network(reward, "rate", onPaid);
}
