#include "NetSystem/connection/ContinousListenManager.h"

#include <map>

#include "NetSystem/NetModels/Friends.h"
#include "NetSystem/connection/WWebSocketUtils.h"
#include "engine/loop/Events.h"
#include "ui/base/CommonUtils.h"

using NetModelSpace::S2cOperationDetail;

namespace {

using Hear = std::function<void(const std::string& data)>;

std::map<std::string, Hear>& listeners() {
    static std::map<std::string, Hear> all;
    return all;
}

const ContinousListenManager::Listener<S2cOperationDetail> friends("2000", [](S2cOperationDetail& operation) {
    Events::In().dispatch(S2cOperationDetail::event, &operation);
});

}  // namespace

void ContinousListenManager::add(const char* cmd, Hear hear) { listeners()[cmd] = std::move(hear); }

void ContinousListenManager::startListening() {
    WWebSocketUtils* const server = WWebSocketUtils::getInstance();
    server->onProtocol("299", [server](const std::string&) { server->setIsForcedLogoutByOthersLogedIn(); });
    for (const auto& [cmd, hear] : listeners()) {
        server->onProtocol(cmd, [hear = hear](const std::string& message) {
            if (ajson::read<NetModelSpace::BasicDetail_errorModel>(message).code != 0) return;
            const std::string data = CommonUtils::getLeafJsonStringFromContainerJsonStringWithKey(message, "data");
            if (!data.empty()) hear(data);
        });
    }
}
