/*
 * Chooses the web page for a victory and builds invitations to other players. A kind and a value
 * become a key, which is looked up in the dictionary for the current language. Invitations carry
 * the player's own user id in their link and go out through the host.
 */
#include "dormant/friends/ShareLinks.h"

#include <cstdlib>

#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/login/PlayerName.h"
#include "core/MultiLanguageUtils.h"
#include "dormant/account/HostCalls.h"
#include "kit/PropertyList.h"

namespace {

// Some victories have several pages; one is chosen at random.
std::string keyOf(int kind, int value) {
    const std::string number = std::to_string(value);
    // Pages are numbered from 0, so kind 0 with value 3 gives "localGameWin_3_0" or
    // "localGameWin_3_1". The dictionary needs an entry for each suffix, and repeated calls can
    // give different pages.
    const auto oneOf = [](int pages) { return "_" + std::to_string(std::rand() % pages); };
    switch (kind) {
        case 0: return "localGameWin_" + number + oneOf(2);
        case 1: return "playOffWin_" + number + oneOf(2);
        case 2: return "tournamentChampion" + oneOf(3);
        case 3: return "matchWin_" + number;
        case 4: return "fiveToZero_" + number;
        default: return "normalShare";
    }
}

}  // namespace

std::string getShareUrl(int kind, int value) {
    const bool hongKong = MultiLanguageUtils::getCurrentLanguageType() == MyLanguageType::ChineseHongKong;
    const Value links = PropertyList::read(hongKong ? "shareLinkHK.xml" : "shareLinkEn.xml");
    const std::string link = links[keyOf(kind, value)].toText();
    // The call without arguments is a separate overload, not a recursion.
    return link.empty() ? getShareUrl() : link;
}

void inviteFriends(bool byWeChat) {
    const std::string name = getOwnName(), picture = Settings::In().shareLink + "/share/weixin.jpg";
    // The language of the text follows the platform, not the language set in the game.
    const std::string title = byWeChat ? "和我来一场羽毛球比赛吧！" : "Start a badminton match with me!";
    const std::string description =
        byWeChat ? "点击，添加[" + name + "]为球友" : "click to play with [" + name + "] in game";
    constexpr SharePlatform weChat{1}, facebook{3};
    hostCalls::inviteFriends(title, description, picture, getInvitationLink(), byWeChat ? weChat : facebook, nullptr);
}

std::string getInvitationLink() {
    return Settings::In().shareLink +
           "/riruvudur_url/index.html?appname=badminton&channel=cn&code=share&shareType=http&type=invitation&suid=" +
           std::to_string(NetDataCenter::getInstance()->getUserId());
}
