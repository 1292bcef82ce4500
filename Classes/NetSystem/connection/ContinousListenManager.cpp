/*
 * Collects the handlers for push messages by command and attaches them to the server connection.
 * Listener objects fill the map while globals are initialized; startListening then hooks each
 * entry into WWebSocketUtils, so a listener added later waits for the next call.
 */
#include "NetSystem/connection/ContinousListenManager.h"

#include <map>

#include "NetSystem/NetModels/Friends.h"
#include "NetSystem/connection/WWebSocketUtils.h"
#include "engine/loop/Events.h"
#include "ui/base/CommonUtils.h"

using NetModelSpace::S2cOperationDetail;

namespace {

using Handler = std::function<void(const std::string& data)>;

// The map is a local static because Listener objects in other source files may call add before the
// globals of this file exist.
std::map<std::string, Handler>& listeners() {
    static std::map<std::string, Handler> all;
    return all;
}

const ContinousListenManager::Listener<S2cOperationDetail> friends("2000", [](S2cOperationDetail& operation) {
    Events::In().dispatch(S2cOperationDetail::event, &operation);
});

}  // namespace

// A second listener for the same command replaces the first.
void ContinousListenManager::add(const char* cmd, Handler handler) { listeners()[cmd] = std::move(handler); }

void ContinousListenManager::startListening() {
    WWebSocketUtils* const server = WWebSocketUtils::getInstance();
    server->onProtocol("299", [server](const std::string&) { server->setIsForcedLogoutByOthersLogedIn(); });
    for (const auto& [cmd, handler] : listeners()) {
        server->onProtocol(cmd, [handler = handler](const std::string& message) {
            // Messages with an error code other than 0 are dropped here, so handlers see only the
            // data of successful ones.
            if (ajson::read<NetModelSpace::BasicDetail_errorModel>(message).code != 0) return;
            const std::string data = CommonUtils::getLeafJsonStringFromContainerJsonStringWithKey(message, "data");
            if (!data.empty()) handler(data);
        });
    }
}
