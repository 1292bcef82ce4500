#include <limits>

#include "NetSystem/connection/HttpDataManager.h"
#include "NetSystem/host/ADSdk.h"
#include "NetSystem/senders/SocketSendMsgUtils_FriendSystem.h"
#include "kit/Numbers.h"
#include "menu/MainLayer5.h"

// The value of a URL parameter; empty if it is missing.
std::string MainLayer5::urlParams(const std::string& url, const std::string& name) {
    const std::string key = name + "=";
    const size_t found = url.find(key);
    if (found == std::string::npos) return {};
    const std::string rest = url.substr(found + key.size());
    return rest.substr(0, rest.find('&'));
}

// Follows an invitation link: the sender and the player become friends. Other links are ignored.
void MainLayer5::checkDeepLink() {
    using NetModelSpace::OperationInfo;
    std::string& link = ADSdk::getInstance()->deepLinkText;
    if (urlParams(link, "type") != "invitation") return;
    const int64_t inviter = numbers::parseInteger(urlParams(link, "suid"));
    const bool isPlayer = inviter > 0 && inviter <= std::numeric_limits<int>::max();
    if (!isPlayer || inviter == HttpDataManager::getUniqueUserId()) return;
    SocketSendMsgUtils_FriendSystem::sendMsg_requestOperation(
        "snsAgreefriendEvent", OperationInfo(OperationInfo::AcceptFriendship, int(inviter)));
    link.clear();
}
