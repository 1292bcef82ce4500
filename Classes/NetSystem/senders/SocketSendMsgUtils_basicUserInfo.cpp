#include "NetSystem/senders/SocketSendMsgUtils_basicUserInfo.h"

#include "NetSystem/connection/NetCommonUtils.h"
#include "NetSystem/connection/NetDataCenter.h"
#include "kit/Numbers.h"
#include "ui/base/CommonUtils.h"

using namespace NetModelSpace;

namespace {

using OnChange = SocketSendMsgUtils_basicUserInfo::OnChange;

// What the player would have after the change.
int getBalance(int BasicUserInfo::*balance, int amount) {
    return numbers::clampTo<int>(int64_t(NetDataCenter::getInstance()->getUserInfo().*balance) + amount);
}

bool apply(int BasicUserInfo::*balance, int amount) {
    const int present = NetDataCenter::getInstance()->getUserInfo().*balance = getBalance(balance, amount);
    if (present < 0) return false;
    CommonUtils::notifyMenuLayerChangedCoreData();
    return true;
}

void add(int BasicUserInfo::*balance, const char* member, const std::string& reason, int amount, const OnChange& done) {
    if (getBalance(balance, amount) < 0) {
        if (done) done(false, false);
        return;
    }
    SocketSendMsgUtils_basicUserInfo::sendMsg_deltaUpdateBasicUserInfo(
        reason, {{member, amount}}, [=](bool succeeded, const SetBasicUserInfo& reply) {
            const bool added = succeeded && reply.status && apply(balance, amount);
            if (done) done(added, true);
        });
}

}  // namespace

void SocketSendMsgUtils_basicUserInfo::sendMsg_getBasicUserInfo(const std::string& name, OnProfile done) {
    ask<BasicUserInfo>("204", name, EmptyModel(), std::move(done));
}

void SocketSendMsgUtils_basicUserInfo::sendMsg_setBasicUserInfo(const std::string& name,
                                                                const std::vector<WPair>& members, OnSet done) {
    ask<SetBasicUserInfo>("203", name, NetCommonUtils::getClientToServerDataString(members), std::move(done));
}

void SocketSendMsgUtils_basicUserInfo::sendMsg_setBasicUserThirdPartyNameInfo(const std::string& member,
                                                                              const std::string& value) {
    ask<SetBasicUserInfo>(
        "203", "uploadUserThirdPartyName", NetCommonUtils::getClientToServerDataString(member, value), nullptr,
        {.playAnim = false, .autoHandleError = false, .style = EN_EXECUTE_STYLE::Once, .withMsgId = false});
}

void SocketSendMsgUtils_basicUserInfo::sendMsg_deltaUpdateBasicUserInfo(const std::string& name,
                                                                        const std::vector<WPair>& changes, OnSet done) {
    ask<SetBasicUserInfo>("206", name, NetCommonUtils::getClientToServerDataString(changes), std::move(done));
}

void SocketSendMsgUtils_basicUserInfo::sendMsg_modifyBasicUserInfo_addForCoinsNum(const std::string& reason, int amount,
                                                                                  OnChange done) {
    add(&BasicUserInfo::CoinsNum, "CoinsNum", reason, amount, done);
}

void SocketSendMsgUtils_basicUserInfo::sendMsg_modifyBasicUserInfo_addForDiamondsNum(const std::string& reason,
                                                                                     int amount, OnChange done) {
    add(&BasicUserInfo::DiamondsNum, "DiamondsNum", reason, amount, done);
}
