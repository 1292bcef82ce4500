#pragma once

#include <string>

// The reply to the address lookup, or these defaults before the first one.
struct HttpCallbackData {
    std::string address;
    std::string countryCode = "unknown";
    int netCodeVersion = -12345;  // protocol version of the server
    // Number of accounts that this device has used: guests, and those of social platforms.
    int guestCnt = 0, socialCnt = 0;
};

// The player's account, and the reply to the address lookup.
struct HttpUserInfo {
    enum EN_ACCOUNT_TYPE { Guest, Facebook, WeChat, Publisher, Apple };

    EN_ACCOUNT_TYPE accountType = Publisher;
    std::string account = "EmptyGuest";  // its id on the platform
    std::string name;
    std::string imageUrl;
    HttpCallbackData httpCallbackData;
    int uniqueUserId = -5566;  // player id of the game server; a placeholder until the sign-in
};
