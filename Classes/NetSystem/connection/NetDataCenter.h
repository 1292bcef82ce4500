#pragma once

#include "NetSystem/NetModels/UserLogin.h"

// The reply to the sign-in. Its profile, getUserInfo(), is updated with each confirmed change.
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
