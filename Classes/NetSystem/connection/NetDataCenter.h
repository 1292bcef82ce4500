#pragma once

#include "NetSystem/NetModels/UserLogin.h"

// What the game server has told about the player when he signed in. Confirmed changes are written into it.
class NetDataCenter {
public:
    static NetDataCenter* getInstance();

    void setUserLogin(const NetModelSpace::UserLogin& login);
    NetModelSpace::UserLogin& getUserLogin() { return userLogin; }
    NetModelSpace::BasicUserInfo& getUserInfo() { return userLogin.basicUserInfo; }
    int getUserId() const { return userLogin.basicUserInfo.ID; }

private:
    NetModelSpace::UserLogin userLogin;
};
