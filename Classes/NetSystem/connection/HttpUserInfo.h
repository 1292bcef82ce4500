#pragma once

#include <string>

// What the address look-up tells. The defaults hold before the first one.
struct HttpCallbackData {
    std::string address;
    std::string countryCode = "unknown";
    int netCodeVersion = -12345;
    // Accounts that this device has: guests, and those of social platforms.
    int guestCnt = 0, socialCnt = 0;
};

// The account of the player who is signed in, or is to be.
struct HttpUserInfo {
    enum EN_ACCOUNT_TYPE { Guest, Facebook, WeChat, Publisher, Apple };

    EN_ACCOUNT_TYPE accountType = Publisher;
    std::string account = "EmptyGuest";  // its id on the platform
    std::string name;
    std::string imageUrl;
    HttpCallbackData httpCallbackData;
    int uniqueUserId = -5566;  // until the game server has told it
};
