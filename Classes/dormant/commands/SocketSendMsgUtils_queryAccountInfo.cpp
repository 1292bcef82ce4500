/*
 * Sends the device's IDs as command 1103 and marks the player as new when the reply counts neither
 * guest nor social accounts.
 */
#include "dormant/commands/SocketSendMsgUtils_queryAccountInfo.h"

#include <utility>

#include "NetSystem/host/ADSdk.h"
#include "core/Session.h"

using namespace NetModelSpace;

void SocketSendMsgUtils_queryAccountInfo::sendMsg_queryAccountInfoByImei(const std::string& name,
                                                                         const std::string& deviceId,
                                                                         Done<QueryAccountInfoResult> done) {
    QueryAccountInfoParameter request;
    request.imei = deviceId;
    request.extraInfo = ADSdk::getAndroidId();
    ask<QueryAccountInfoResult>("1103", name, request, {[done](bool succeeded, const QueryAccountInfoResult& count) {
                                    const bool isNew = succeeded && count.guestCnt == 0 && count.socialCnt == 0;
                                    // `exchange` returns the old flag, so a second empty answer
                                    // registers no second reset. A later answer with accounts
                                    // leaves the flag set until the session ends. It is set before
                                    // `done` runs, which can thus read it.
                                    if (isNew && !std::exchange(isNewPlayer, true))
                                        Session::onEnd([] { isNewPlayer = false; });
                                    if (done) done(succeeded, count);
                                }},
                                {.withMsgId = false});
}
