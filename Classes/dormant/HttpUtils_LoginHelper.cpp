/*
 * Fetches a social account's name and picture in two requests, one after the other: the code is
 * exchanged for an open id and an access token, and these two fetch the user's data. Both requests
 * go through ask(), which turns the response into JSON, and a failure of the first skips the
 * second. The result arrives in the caller's callback.
 */
#include "dormant/HttpUtils_LoginHelper.h"

#include "NetSystem/NetModels/Settings.h"
#include "NetSystem/connection/NetRequestAnim_singleton.h"
#include "engine/net/Http.h"
#include "kit/Json.h"

using Family = HttpUtils_LoginHelper;

namespace {

void ask(const std::string& question, const std::function<void(const Json& reply)>& done) {
    const RefPtr<HttpRequest> request =
        HttpRequest::get(Settings::In().socialAddress + question, [done](HttpResponse& response) {
            const std::string body(response.body.begin(), response.body.end());
            // Any status but 200 becomes an empty Json, so the callers see failure as fields that
            // aren't there.
            done(response.code == 200 ? Json::parse(body) : Json());
        });
    request->tag = "GET_forOpenId";
    request->sendInTurn();
}

}  // namespace

void Family::getDataFromNetwork_ForSocialAccountUserInfo(bool hasCode, const std::string& code, const Done& done) {
    if (!hasCode) {
        // Answered before the waiting starts, so there is nothing to end.
        if (done) done(false, {});
        return;
    }
    // `waiting` is captured only to be kept: it lives as long as some copy of this callback does,
    // through both requests and whichever way they end.
    const Done answer = [done, waiting = RequestAnim::start()](bool succeeded, const SocialAccountUserInfo& user) {
        if (done) done(succeeded, user);
    };
    sendHttpRequest_ForOpenIdAndAccessToken(
        code, [answer](bool succeeded, const std::string& openId, const std::string& accessToken) {
            if (!succeeded) return answer(false, {});
            sendHttpRequest_ForSocialAccountUserInfo(openId, accessToken, answer);
        });
}

void Family::sendHttpRequest_ForOpenIdAndAccessToken(const std::string& code, const OnToken& done) {
    const Settings& settings = Settings::In();
    ask("/sns/oauth2/access_token?appid=" + settings.socialAppId + "&secret=" + settings.socialAppSecret +
            "&code=" + code + "&grant_type=authorization_code",
        [done](const Json& reply) {
            const Json openId = reply["openid"], accessToken = reply["access_token"];
            // Both values are needed, as the second request sends them together.
            done(openId && accessToken, openId.toText(), accessToken.toText());
        });
}

void Family::sendHttpRequest_ForSocialAccountUserInfo(const std::string& openId, const std::string& accessToken,
                                                      const Done& done) {
    ask("/sns/userinfo?access_token=" + accessToken + "&openid=" + openId, [done, openId](const Json& reply) {
        const Json name = reply["nickname"], picture = reply["headimgurl"];
        // The user is filled in with whatever came, even on failure, so `succeeded` has to be
        // looked at first. Without a reply the id stays empty.
        if (done) done(name && picture, {name.toText(), picture.toText(), reply ? openId : ""});
    });
}
