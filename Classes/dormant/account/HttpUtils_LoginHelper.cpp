/*
 * Fetches a social account's name and picture through two queued requests: the first trades the
 * code for an open id and a token, the second uses them to get the user. sendQuery() reduces each
 * response to a JSON object or null. The waiting animation starts before the first request, and
 * each outcome after that goes through getDataFromNetworkCallback(), which ends it.
 */
#include "dormant/account/HttpUtils_LoginHelper.h"

#include "NetSystem/NetModels/Settings.h"
#include "NetSystem/connection/NetRequestAnim_singleton.h"
#include "kit/Json.h"

using Helper = HttpUtils_LoginHelper;

namespace {

// `done` gets null if there is no valid reply.
void sendQuery(const std::string& query, const std::function<void(const Json& reply)>& done) {
    Helper::sendHttpRequest(Settings::In().socialAddress + query, false, [done](HttpResponse& response) {
        // The body is passed with its size, so it needs no terminating zero. The result counts
        // only with status 200 and if it is an object; a list or bare text becomes null.
        const Json reply = Json::parse({response.body.data(), response.body.size()});
        done(response.code == 200 && reply.isObject() ? reply : Json());
    });
}

}  // namespace

void Helper::getDataFromNetwork_ForSocialAccountUserInfo(bool hasCode, const std::string& code, const Done& done) {
    if (!hasCode) {
        // Calls `done` directly, since the animation hasn't started and must not be ended.
        if (done) done(false, {});
        return;
    }
    addMaskLayer();
    // Both the early failure and the second request's result go through this, so each start of the
    // animation is matched by one end.
    const Done finish = [done](bool succeeded, const SocialAccountUserInfo& user) {
        getDataFromNetworkCallback(done, succeeded, user);
    };
    sendHttpRequest_ForOpenIdAndAccessToken(
        code, [finish](bool succeeded, const std::string& openId, const std::string& accessToken) {
            if (!succeeded) return finish(false, {});
            sendHttpRequest_ForSocialAccountUserInfo(openId, accessToken, finish);
        });
}

// ---- The two requests

void Helper::sendHttpRequest_ForOpenIdAndAccessToken(const std::string& code, const OnToken& done) {
    const Settings& settings = Settings::In();
    sendQuery("/sns/oauth2/access_token?appid=" + settings.socialAppId + "&secret=" + settings.socialAppSecret +
                  "&code=" + code + "&grant_type=authorization_code",
              [done](const Json& reply) {
                  // The two texts only fill the parameters; the caller stops at `false` and
                  // doesn't send them on.
                  if (!reply) return done(false, "nullOpenId", "nullAccessToken");
                  const Json openId = reply["openid"], accessToken = reply["access_token"];
                  // An object that lacks either field, such as an error report, is a failure too.
                  done(openId && accessToken, openId.toText(), accessToken.toText());
              });
}

void Helper::sendHttpRequest_ForSocialAccountUserInfo(const std::string& openId, const std::string& accessToken,
                                                      const Done& done) {
    sendQuery("/sns/userinfo?access_token=" + accessToken + "&openid=" + openId, [done, openId](const Json& reply) {
        const Json name = reply["nickname"], picture = reply["headimgurl"];
        // Name and picture are passed on even if one is missing, so the flag decides. The id comes
        // from the first request and is left empty when there was no valid reply.
        if (done) done(name && picture, {name.toText(), picture.toText(), reply ? openId : ""});
    });
}

// ---- Shared by both requests

void Helper::sendHttpRequest(const std::string& url, bool isImmediate, HttpRequest::Function onResponse) {
    const RefPtr<HttpRequest> request = HttpRequest::get(url, std::move(onResponse));
    request->tag = isImmediate ? "GET_immediate_forOpenId" : "GET_forOpenId";
    // Both requests above pass false and so take the queue.
    isImmediate ? request->send() : request->sendQueued();
}

// Every call needs its removeMaskLayer(); here getDataFromNetworkCallback() sees to it.
void Helper::addMaskLayer() { NetRequestAnim_singleton::getInstance()->startRequestAnim(); }
void Helper::removeMaskLayer() { NetRequestAnim_singleton::getInstance()->endRequestAnim(); }

void Helper::getDataFromNetworkCallback(const Done& done, bool succeeded, const SocialAccountUserInfo& user) {
    // The caller is told first, so the animation still runs while it deals with the result.
    if (done) done(succeeded, user);
    removeMaskLayer();
}
