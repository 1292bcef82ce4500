/*
 * Writes the player's profile, either by overwriting members (message 203) or by sending
 * differences (206). Changes of coins and diamonds run through add(), which checks the balance,
 * reserves the price, sends the difference and changes the local balance only after the server has
 * agreed. The reserved sums are shared by all requests under way, so several payments can't spend
 * the same money.
 */
#include "NetSystem/senders/SocketSendMsgUtils_basicUserInfo.h"

#include <algorithm>

#include "NetSystem/connection/NetCommonUtils.h"
#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/connection/WWebSocketUtils.h"
#include "core/Session.h"
#include "kit/Numbers.h"
#include "ui/base/CommonUtils.h"

using namespace NetModelSpace;
using Sender = SocketSendMsgUtils_basicUserInfo;

namespace {

// Pending payments. The player can't spend this money again before the server replies.
struct PendingPayments {
    // Used as a set of counters: each balance member holds the sum of the prices still waiting for
    // a reply.
    BasicUserInfo spent;
};

// The balance after a change.
int getBalance(int BasicUserInfo::*balance, int amount) {
    // Adds in 64 bits, so that a large gain ends at the limit of int instead of overflowing.
    return numbers::clampTo<int>(int64_t(NetDataCenter::getInstance()->getUserInfo().*balance) + amount);
}

// What is left after the payment must still cover the pending ones. With a balance of 100 and 60
// pending, -40 leaves 60 and passes; -50 leaves 50 and is refused. Gains always pass.
bool canPay(int BasicUserInfo::*balance, int amount) {
    return amount >= 0 || getBalance(balance, amount) >= ofSession<PendingPayments>().spent.*balance;
}

void apply(int BasicUserInfo::*balance, int amount) {
    NetDataCenter::getInstance()->getUserInfo().*balance = getBalance(balance, amount);
    CommonUtils::notifyMenuLayerChangedCoreData();
}

using Delta = void(const std::string& name, int amount, Sender::OnSet done);

void add(int BasicUserInfo::*balance, Delta& sendDelta, const std::string& reason, int amount,
         const Sender::OnChange& done) {
    if (!canPay(balance, amount)) {
        WWebSocketUtils::getInstance()->cancelCollect();
        if (done) done(false, false);
        return;
    }
    // A payment of -50 reserves 50; a gain reserves 0, so it can't be spent before it is
    // confirmed.
    const int price = std::max(-amount, 0);
    ofSession<PendingPayments>().spent.*balance += price;
    sendDelta(reason, amount, [=](bool succeeded, const SetBasicUserInfo& reply) {
        // Released whatever the outcome, or a failed payment would block the money. It comes
        // before apply(), so that the price isn't counted twice when the balance drops.
        ofSession<PendingPayments>().spent.*balance -= price;
        const bool added = succeeded && reply.status;
        // Applies the difference to the balance of this moment, not to one remembered when
        // sending, so that replies of overlapping requests add up.
        if (added) apply(balance, amount);
        if (done) done(added, true);
    });
}

}  // namespace

void Sender::sendMsg_clearData(std::function<void(bool)> done) {
    ask<EmptyModel>("205", "clearData", EmptyModel(), onlyOutcome<EmptyModel>(std::move(done)));
}

void Sender::sendMsg_setBasicUserInfo(const std::string& name, const std::vector<WPair>& members, OnSet done) {
    ask<SetBasicUserInfo>("203", name, NetCommonUtils::getClientToServerDataString(members), std::move(done));
}

void Sender::sendMsg_setBasicUserThirdPartyNameInfo(const std::string& member, const std::string& value) {
    ask<SetBasicUserInfo>(
        "203", "uploadUserThirdPartyName", NetCommonUtils::getClientToServerDataString(member, value), nullptr,
        {.playAnim = false, .autoHandleError = false, .style = EN_EXECUTE_STYLE::Once, .withMsgId = false});
}

void Sender::sendMsg_deltaUpdateBasicUserInfo(const std::string& name, const std::vector<WPair>& changes, OnSet done) {
    ask<SetBasicUserInfo>("206", name, NetCommonUtils::getClientToServerDataString(changes), std::move(done));
}

void Sender::sendMsg_deltaUpdateBasicUserInfo_ForCoinsNum(const std::string& name, int amount, OnSet done) {
    sendMsg_deltaUpdateBasicUserInfo(name, {{"CoinsNum", amount}}, std::move(done));
}

void Sender::sendMsg_deltaUpdateBasicUserInfo_ForDiamondsNum(const std::string& name, int amount, OnSet done) {
    sendMsg_deltaUpdateBasicUserInfo(name, {{"DiamondsNum", amount}}, std::move(done));
}

void Sender::sendMsg_modifyBasicUserInfo_addForCoinsNum(const std::string& reason, int amount, OnChange done) {
    add(&BasicUserInfo::CoinsNum, sendMsg_deltaUpdateBasicUserInfo_ForCoinsNum, reason, amount, done);
}

void Sender::sendMsg_modifyBasicUserInfo_addForDiamondsNum(const std::string& reason, int amount, OnChange done) {
    add(&BasicUserInfo::DiamondsNum, sendMsg_deltaUpdateBasicUserInfo_ForDiamondsNum, reason, amount, done);
}
