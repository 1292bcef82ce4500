#include "dormant/commands/SocketSendMsgUtils_queryAccountInfo.h"

#include "NetSystem/host/ADSdk.h"

using namespace NetModelSpace;

void SocketSendMsgUtils_queryAccountInfo::sendMsg_queryAccountInfoByImei(const std::string& name,
                                                                         const std::string& deviceId,
                                                                         Done<QueryAccountInfoResult> done) {
    QueryAccountInfoParameter request;
    request.imei = deviceId;
    request.extraInfo = ADSdk::getAndroidId();
    ask<QueryAccountInfoResult>("1103", name, request, {[done](bool succeeded, const QueryAccountInfoResult& count) {
                                    if (succeeded && count.guestCnt == 0 && count.socialCnt == 0) isNewPlayer = true;
                                    if (done) done(succeeded, count);
                                }},
                                {.withMsgId = false});
}
