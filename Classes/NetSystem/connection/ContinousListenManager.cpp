#include "NetSystem/connection/ContinousListenManager.h"

#include <functional>

#include "NetSystem/NetModels/Friends.h"
#include "NetSystem/connection/WWebSocketUtils.h"
#include "engine/loop/Events.h"
#include "social/NetRankDataMgr.h"
#include "ui/base/CommonUtils.h"

namespace {

template <class News> void listenTo(const std::string& cmd, std::function<void(News&)> onNews) {
    WWebSocketUtils::getInstance()->onProtocol(cmd, [onNews](const std::string& message) {
        if (ajson::read<NetModelSpace::BasicDetail_errorModel>(message).code != 0) return;
        const std::string data = CommonUtils::getLeafJsonStringFromContainerJsonStringWithKey(message, "data");
        if (data.empty()) return;
        News news = ajson::read<News>(data);
        onNews(news);
    });
}

}  // namespace

void ContinousListenManager::startListening() {
    WWebSocketUtils* const server = WWebSocketUtils::getInstance();
    server->onProtocol("299", [server](const std::string&) { server->setIsForcedLogoutByOthersLogedIn(); });
    listenTo<NetModelSpace::S2cOperationDetail>(
        "2000", [](auto& operation) { Events::In().dispatch(NetModelSpace::S2cOperationDetail::event, &operation); });
    listenTo<NetModelSpace::NetRankInfo>(
        "2021", [](auto& place) { NetRankDataMgr::getInstance()->setNewestNetRankInfo(place); });
    listenTo<NetModelSpace::NetRankSummary>(
        "2022", [](auto& summary) { NetRankDataMgr::getInstance()->setNetRankSummary(summary); });
}
