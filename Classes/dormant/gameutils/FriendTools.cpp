/*
 * Serves friend matches and invitations: it changes PK values in the store, finds names among the
 * loaded friends, operates the page for adding friends and sends invitations through the host. The
 * functions keep no state of their own; they work on the shared store and singletons.
 */
#include "dormant/gameutils/FriendTools.h"

#include <algorithm>

#include "NetSystem/NetModels/Settings.h"
#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/friends/SnsDataSingleton.h"
#include "NetSystem/host/ADSdk.h"
#include "NetSystem/login/PlayerName.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "engine/ui/Button.h"
#include "engine/ui/TextField.h"
#include "social/NetRankDataMgr.h"
#include "social/SnsAddLayer.h"

void friendTools::addPkScore(int delta, const Done& done) {
    // The sum is checked before anything is stored. With a score of 10, a delta of -10 is accepted
    // and stores 0, while -11 is refused.
    const int score = store().getNewestDataForKey(key::pkScore) + delta;
    score < 0 ? done(false) : store().setDataForKey(key::pkScore, score, done);
}

void friendTools::resetPkCount(const Done& done) { store().setDataForKey(key::pkCount, 0, done); }

std::string friendTools::GetPlayNickName(int guestId) {
    const SnsDataSingleton::Guests& friends = SnsDataSingleton::getInstance()->getFriends();
    // A linear search by id, which takes the first match.
    const auto found = std::ranges::find(friends, guestId, &NetModelSpace::NetGuestInfo::guestId);
    return found == friends.end() ? "" : found->username;
}

void friendTools::AutoAddFriend(SnsAddLayer& page, const std::string& id) {
    // The field must be filled before the click, which acts on the page as it is then.
    page.find<ui::TextField>("TextFieldId")->setString(id);
    page.find<ui::Button>("ButtonAdd")->click();
}

std::string friendTools::getInvitationLink() {
    return Settings::In().shareLink +
           "/riruvudur_url/index.html?appname=badminton&channel=cn&code=share&shareType=http&type=invitation&suid=" +
           std::to_string(NetDataCenter::getInstance()->getUserId());
}

void friendTools::inviteFriends(bool byWeChat) {
    const std::string name = getOwnName(), picture = Settings::In().shareLink + "/share/weixin.jpg";
    const std::string title = byWeChat ? "和我来一场羽毛球比赛吧！" : "Start a badminton match with me!";
    const std::string description =
        byWeChat ? "点击，添加[" + name + "]为球友" : "click to play with [" + name + "] in game";
    constexpr int weChat = 1, facebook = 3;
    // The host gets these values by position, so their order is part of the interface.
    host::call("shareWebPage", title, description, picture, getInvitationLink(), byWeChat ? weChat : facebook);
}

std::string friendTools::getEventName_PvpLeague() {
    // Season 1 gives "PvpLeague_1_". The closing underscore keeps it from being a prefix of season
    // 12's name.
    return "PvpLeague_" + std::to_string(NetRankDataMgr::getInstance()->getSeason().iSeason) + "_";
}
