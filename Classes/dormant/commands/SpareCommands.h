#pragma once

#include <map>

#include "NetSystem/NetModels/BasicUserInfo.h"
#include "NetSystem/NetModels/Chests.h"
#include "NetSystem/NetModels/WPair.h"
#include "NetSystem/connection/SocketSendMsgUtils.h"

// Commands that the server answers, and the game has no use for.
class SpareCommands : public SocketSendMsgUtils_abstract {
public:
    // ---- What is kept for the player; the game reads all of it at once
    // One value of a known kind.
    template <class T> using OnFound = std::function<void(bool found, const T& value, const T& otherwise)>;
    static void sendMsg_userDefaultGetInt(const std::string& name, const std::string& key, int otherwise,
                                          OnFound<int> done);
    static void sendMsg_userDefaultGetFloat(const std::string& name, const std::string& key, float otherwise,
                                            OnFound<float> done);
    static void sendMsg_userDefaultGetBool(const std::string& name, const std::string& key, bool otherwise,
                                           OnFound<bool> done);
    static void sendMsg_userDefaultGetString(const std::string& name, const std::string& key,
                                             const std::string& otherwise, OnFound<std::string> done);

    // Adds to numbers and gives the new ones.
    static void sendMsg_userDefaultDeltaSet(const std::string& name, const std::vector<WPair>& changes,
                                            const Done<std::map<std::string, Value>>& done);

    // The profile alone; the game has it from the login.
    static void sendMsg_getBasicUserInfo(const std::string& name, Done<NetModelSpace::BasicUserInfo> done);
    // A chest that waits in no slot. What `done` asks of the server travels in one batch.
    static void sendMsg_openChestDirectly(const std::string& name, int chestId, Done<NetModelSpace::OpenChest> done);
};
