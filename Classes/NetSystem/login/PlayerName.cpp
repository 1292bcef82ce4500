/*
 * Chooses how the player appears: by name or by numeric id, and with the account's picture or a
 * portrait made from sex, hair and skin. The player's data comes from NetDataCenter, and each
 * choice has a fallback.
 */
#include "NetSystem/login/PlayerName.h"

#include "NetSystem/connection/HttpDataManager.h"
#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/host/ADSdk.h"
#include "NetSystem/store/OnlineParamCenter.h"
#include "engine/draw/Picture.h"
#include "engine/ui/ImageView.h"
#include "kit/Files.h"

std::string getOwnName() {
    const std::string& name = NetDataCenter::getInstance()->getUserInfo().Name;
    if (!name.empty() && ADSdk::getInstance()->couldUseWords()) return name;
    return std::to_string(HttpDataManager::getUniqueUserId());
}

bool isMale() {
    // Any value but 2 counts as male, also one that was never set.
    constexpr int female = 2;
    return NetDataCenter::getInstance()->getUserInfo().Sex != female;
}

namespace {

std::string getAccountPicture() {
    if (!OnlineParamCenter::getInstance()->getOnlineParam().displayNameAndAvatar) return {};
    const std::string file = HttpDataManager::getPlatformAccountString() + ".png";
    // If both folders hold the file, the one in "avt/" wins. An empty result makes
    // showOwnPicture() fall back to the portrait.
    for (const std::string& folder : {Files::writableFolder() + "avt/", Files::writableFolder()}) {
        if (Files::exists(folder + file)) return folder + file;
    }
    return {};
}

}  // namespace

std::string findPortrait(const std::string& looks) {
    const std::string file = "ShareRes/portraits/" + looks + ".png";
    // The fallback is the male icon, also for looks that begin with "F-".
    return Picture::findOptional(file) ? file : "ShareRes/res/headIconMale.png";
}

std::string getPortrait(bool male, const std::string& hair, const std::string& skin) {
    return findPortrait((male ? "M-" : "F-") + hair + "-" + skin);
}

std::string getOwnPortrait() {
    const NetModelSpace::BasicUserInfo& user = NetDataCenter::getInstance()->getUserInfo();
    return getPortrait(isMale(), user.HairColor, user.BodyColor);
}

void showOwnPicture(ui::ImageView& picture) {
    constexpr float frame = 6;
    // The view must already have a parent, since its size comes from there. In a parent of 100 by
    // 100, an account picture gets 94 by 94 and a portrait the full size.
    const Size room = picture.getParent()->getContentSize();
    const std::string file = getAccountPicture();
    if (!file.empty()) {
        picture.setPicture(file);
        return picture.setContentSize({room.width - frame, room.height - frame});
    }
    picture.setPicture(getOwnPortrait());
    picture.setContentSize(room);
}
