#pragma once

#include "NetSystem/NetModels/BasicUserInfo.h"
#include "NetSystem/NetModels/Chests.h"

enum class EN_OPERATING_SYSTEM_TYPE { ad_gg, ad_md, ios, win };

namespace NetModelSpace {

struct UserLoginParameter : NetModel_abstract {
    enum EN_LOGIN_TYPE : unsigned { LoginScreen, SilentRelogin, BindAccount };

    // Identifies the account. Guests (account type 0) are identified by their device.
    std::string getAccount() const { return std::to_string(cid) + " " + (cid == 0 ? imei : plat_account); }

    int dbVersion = 0;
    int netCodeVersion = 0;
    int cid = 0;  // account type
    std::string imei;
    std::string extraInfo;
    std::string md_IMEI;
    std::string md_AndroidId;
    std::string md_OAID;
    std::string my_AndroidId;
    std::string platform_token;
    std::string plat_account;
    std::string avatarUrl;
    std::string Name;
    std::string sign_SHA1;
    EN_LOGIN_TYPE login_type = LoginScreen;
    EN_OPERATING_SYSTEM_TYPE osType = EN_OPERATING_SYSTEM_TYPE::ad_gg;
    JSON_FIELDS(dbVersion, netCodeVersion, cid, imei, extraInfo, plat_account, avatarUrl, Name, platform_token,
                sign_SHA1, login_type, osType, md_IMEI, md_AndroidId, md_OAID, my_AndroidId)
};

struct UserLogin : NetModel_abstract {
    BasicUserInfo basicUserInfo;
    std::vector<UserChestInfoModel> userChestInfoModels;
    std::string country_name;
    int Create_time = 0;
    int Login_time = 0;
    int update_at = 0;
    int initMsgId = 0;   // message ids continue after this one
    int timeOffset = 0;  // seconds by which the game's clock is ahead of server time
    JSON_FIELDS(basicUserInfo, userChestInfoModels, country_name, Create_time, Login_time, update_at, initMsgId,
                timeOffset)
};

}  // namespace NetModelSpace
