#include "dormant/account/HttpUtils_LoginHelper.h"

#include "NetSystem/NetModels/Settings.h"
#include "NetSystem/connection/NetRequestAnim_singleton.h"
#include "kit/Json.h"

using Family = HttpUtils_LoginHelper;

namespace {

// `done` gets null if there is no valid answer.
void ask(const std::string& question, const std::function<void(const Json& reply)>& done) {
    Family::sendHttpRequest(Settings::In().socialAddress + question, false, [done](HttpResponse& response) {
        const Json reply = Json::parse({response.body.data(), response.body.size()});
        done(response.code == 200 && reply.isObject() ? reply : Json());
    });
}

}  // namespace

void Family::getDataFromNetwork_ForSocialAccountUserInfo(bool hasCode, const std::string& code, const Done& done) {
    if (!hasCode) {
        if (done) done(false, {});
        return;
    }
    addMaskLayer();
    const Done answer = [done](bool succeeded, const SocialAccountUserInfo& user) {
        getDataFromNetworkCallback(done, succeeded, user);
    };
    sendHttpRequest_ForOpenIdAndAccessToken(
        code, [answer](bool succeeded, const std::string& openId, const std::string& accessToken) {
            if (!succeeded) return answer(false, {});
            sendHttpRequest_ForSocialAccountUserInfo(openId, accessToken, answer);
        });
}

// ---- The two requests

void Family::sendHttpRequest_ForOpenIdAndAccessToken(const std::string& code, const OnToken& done) {
    const Settings& settings = Settings::In();
    ask("/sns/oauth2/access_token?appid=" + settings.socialAppId + "&secret=" + settings.socialAppSecret +
            "&code=" + code + "&grant_type=authorization_code",
        [done](const Json& reply) {
            if (!reply) return done(false, "nullOpenId", "nullAccessToken");
            const Json openId = reply["openid"], accessToken = reply["access_token"];
            done(openId && accessToken, openId.toText(), accessToken.toText());
        });
}

void Family::sendHttpRequest_ForSocialAccountUserInfo(const std::string& openId, const std::string& accessToken,
                                                      const Done& done) {
    ask("/sns/userinfo?access_token=" + accessToken + "&openid=" + openId, [done, openId](const Json& reply) {
        const Json name = reply["nickname"], picture = reply["headimgurl"];
        if (done) done(name && picture, {name.toText(), picture.toText(), reply ? openId : ""});
    });
}

// ---- Shared by both requests

void Family::sendHttpRequest(const std::string& url, bool isImmediate, HttpRequest::Function onResponse) {
    const RefPtr<HttpRequest> request = HttpRequest::get(url, std::move(onResponse));
    request->tag = isImmediate ? "GET_immediate_forOpenId" : "GET_forOpenId";
    isImmediate ? request->send() : request->sendQueued();
}

void Family::addMaskLayer() { NetRequestAnim_singleton::getInstance()->startRequestAnim(); }
void Family::removeMaskLayer() { NetRequestAnim_singleton::getInstance()->endRequestAnim(); }

void Family::getDataFromNetworkCallback(const Done& done, bool succeeded, const SocialAccountUserInfo& user) {
    if (done) done(succeeded, user);
    removeMaskLayer();
}
