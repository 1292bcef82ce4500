/*
 * Sends the address lookup, and lets several attempts run side by side until one gets a valid
 * reply. Each attempt is listed in `pending`; its response handler either removes it through
 * fail(), or applies the reply, passes it to the caller and silences the other attempts. The
 * spinner is shared as well: its timeout starts a further attempt while the older ones stay
 * listed. `isHandled` outlives a lookup, so it has to be reset before the next one.
 */
#include "NetSystem/connection/HttpUtils.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "NetSystem/NetModels/Settings.h"
#include "NetSystem/connection/HttpDataManager.h"
#include "NetSystem/connection/NetErrorAnalyticUtils.h"
#include "NetSystem/host/ADSdk.h"
#include "NetSystem/login/WaitingLayer.h"
#include "NetSystem/store/OnlineParamCenter.h"
#include "engine/loop/Director.h"
#include "engine/net/Http.h"
#include "kit/Clock.h"
#include "kit/Files.h"
#include "kit/Json.h"
#include "kit/KeyValueStore.h"

namespace {

using OnSuccess = std::function<void(HttpCallbackData)>;
using OnFailure = std::function<void(std::string, long)>;

struct RequestWithCallback {
    RefPtr<HttpRequest> request;
    OnFailure onFailure;
};

std::vector<RequestWithCallback> pending;  // in the order in which they were sent
int requestCount = 0;
// Set by the first valid reply. While it is true, further valid replies are still read and
// applied, but don't reach onSuccess.
bool isHandled = false;
WeakPtr<WaitingLayer_login> waitingLayer;

// ---- Pending requests

void addWaitingLayerIfNotExist(const OnSuccess& onSuccess, const OnFailure& onFailure) {
    Scene* const scene = Director::In().getRunningScene();
    if (waitingLayer || !scene) return;
    waitingLayer = WaitingLayer_login::createAndAddToScene(scene, int(ZOrder::LookupSpinner));
    if (!waitingLayer) return;
    // Both callbacks are captured by value, so the retry can use them long after this call. The
    // older request isn't cancelled and may still win.
    waitingLayer->setTimeOutCallbackFunction([=] { HttpUtils::userLoginWithCallback(onSuccess, onFailure); });
}

void removeWaitingLayerIfExist() {
    if (waitingLayer) waitingLayer->closeAndRemoveFromParent();
    waitingLayer = nullptr;
}

void fail(const HttpRequest* request, const std::string& message, long code) {
    const auto found =
        std::find_if(pending.begin(), pending.end(), [request](const auto& each) { return each.request == request; });
    if (found == pending.end()) return;
    // Copied because erase() invalidates the iterator. The callback runs last, when the list and
    // the spinner are already up to date, so it can start a new lookup.
    const RequestWithCallback failed = *found;
    pending.erase(found);
    if (!pending.empty()) return;  // another request may still succeed
    removeWaitingLayerIfExist();
    if (failed.onFailure) failed.onFailure(message, code);
}

// ---- The request

std::string getHost() {
    const Settings& settings = Settings::In();
    if (ADSdk::isCnVersion()) return settings.lookupHost;
    // readAccountCounts() sets this flag, so a reply decides the host of the lookups after it.
    return KeyValueStore::getBool("useAliyun") ? settings.cloudLookupHost : settings.cdnLookupHost;
}

std::string getQuery() {
    const std::string version = std::to_string(HttpDataManager::netCodeVersion);
    // The parameters are encoded as a whole, with their & and = signs, because they travel as the
    // value of one URL parameter, encodeData.
    return ADSdk::getInstance()->urlEncode("&os=1&cv=" + version + "&im=" + ADSdk::getImei() +
                                           "&ex=" + ADSdk::getAndroidId());
}

// ---- The reply

// The host's activity pings the game servers and reports the fastest one.
void readServers(const Json& servers) {
    const auto list = servers.members();
    for (const auto& [address, matchServer] : list) {
        HttpDataManager::getServerListMap()[address] = matchServer.toText();
        // The second argument is true for the last address, which tells the receiver that the list
        // is complete.
        ADSdk::getInstance()->addServerUrl(address, address == list.back().first);
    }
}

void readAccountCounts(const Json& reply, HttpCallbackData& data) {
    // Without a numeric guestCnt both counts stay 0, but the choice of the host isn't touched.
    if (!reply["guestCnt"].isNumber()) return;
    data.guestCnt = reply["guestCnt"].toInt();
    data.socialCnt = reply["socialCnt"].toInt();
    if (data.guestCnt == 0 && data.socialCnt == 0) KeyValueStore::set("useAliyun", true);
}

// The number goes into the failure message, as in "err=2". None must stay 0, because handle() uses
// the value as a condition.
enum Fault { None, InvalidJson, Incomplete, NotAnObject };

// Applies nothing until the address and the country code are known to be texts. A missing
// netCodeVersion is only reported at the end: the parameters and servers are in use by then, but
// the attempt counts as failed.
Fault read(const Json& reply, HttpCallbackData& data) {
    if (!reply) return InvalidJson;
    if (!reply.isObject()) return NotAnObject;
    if (!reply["address"].isText() || !reply["countryCode"].isText()) return Incomplete;
    data.address = reply["address"].toText();
    data.countryCode = reply["countryCode"].toText();
    data.netCodeVersion = reply["netCodeVersion"].toInt();
    OnlineParamCenter::getInstance()->initParams(reply["param"]);
    HttpUtils::levelPassUrl = reply["levelPassUrl"].toText(HttpUtils::levelPassUrl);
    if (HttpUtils::onLookupReply) HttpUtils::onLookupReply(reply);
    readServers(reply["serverList"]);
    readAccountCounts(reply, data);
    return reply["netCodeVersion"].isNumber() ? None : Incomplete;
}

void handle(const HttpRequest* request, const HttpResponse& response, const std::string& query,
            const OnSuccess& onSuccess) {
    if (response.code != 200) return fail(request, query, response.code);
    const std::string body(response.body.begin(), response.body.end());
    HttpCallbackData data;
    if (const Fault fault = read(Json::parse(body), data)) {
        return fail(request, "err=" + std::to_string(fault) + ",j=" + body, response.code);
    }
    if (std::exchange(isHandled, true)) return;
    if (onSuccess) onSuccess(data);
    // Must stay the last step: it also resets the handler of this very request, which owns the
    // query and the onSuccess used here by reference.
    HttpUtils::clearAllCallbacks();
}

}  // namespace

void HttpUtils::userLoginWithCallback(OnSuccess onSuccess, OnFailure onFailure) {
    const std::string query = getQuery();
    const std::string url =
        "http://" + getHost() + "/riruvudur/public/?s=Server_ServerAddress.Index&encodeData=" + query;
    const RefPtr<HttpRequest> request = HttpRequest::post(url, "");
    request->tag = "Request" + std::to_string(++requestCount);
    const double start = Clock::steady();
    // Captures a plain pointer, since a RefPtr to the request inside its own handler would be a
    // cycle that keeps it alive.
    request->onResponse = [=, sent = request.get()](HttpResponse& response) {
        NetErrorAnalyticUtils::sendEvent_httpRequestTime("the address lookup", response.code,
                                                         int(Clock::steady() - start));
        handle(sent, response, query, onSuccess);
    };
    // Listed before it is sent, because fail() ignores a request that it can't find.
    pending.push_back({request, onFailure});
    addWaitingLayerIfNotExist(onSuccess, onFailure);
    request->send();
}

void HttpUtils::clearAllCallbacks() {
    for (const RequestWithCallback& each : std::exchange(pending, {})) each.request->onResponse = nullptr;
    removeWaitingLayerIfExist();
}

void HttpUtils::setIsHandleSuccessFully(bool handled) { isHandled = handled; }

void HttpUtils::sendErrorMsg() {
    const std::string text = KeyValueStore::getText("errorDataString");
    if (text.empty()) return;
    const std::string url = Settings::In().errorLogAddress + "/riruvudur/public/?s=Server_StrLog.StrLog";
    HttpRequest::post(url, text.c_str())->sendQueued();
    // Cleared without waiting for an answer, so the next call doesn't queue the same text again.
    KeyValueStore::set("errorDataString", "");
}
