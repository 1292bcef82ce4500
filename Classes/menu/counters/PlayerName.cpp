/*
 * Decides which name and which picture file stand for the player, from account data, online
 * settings and the files on the device.
 */
#include "menu/counters/PlayerName.h"

#include "NetSystem/connection/HttpDataManager.h"
#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/store/OnlineParamCenter.h"
#include "app/ADSdk.h"
#include "kit/Files.h"

std::string getOwnName() {
    const std::string& name = NetDataCenter::getInstance()->getUserInfo().Name;
    if (!name.empty() && ADSdk::getInstance()->couldUseWords()) return name;
    return std::to_string(HttpDataManager::getUniqueUserId());
}

std::string getOwnFaceFile() {
    // Switched off online, faces stay hidden even if the file is already there.
    if (!OnlineParamCenter::getInstance()->getOnlineParam().displayNameAndAvatar) return {};
    const std::string file = HttpDataManager::getPlatformAccountString() + ".png";
    // The subfolder is searched first, so its file wins if both exist.
    for (const std::string& folder : {Files::writableFolder() + "avt/", Files::writableFolder()}) {
        if (Files::exists(folder + file)) return folder + file;
    }
    return {};
}
