#pragma once

#include <string>

// Reply of the address lookup; the defaults hold before the first one.
struct HttpCallbackData {
    std::string address;
    std::string countryCode = "unknown";
    int netCodeVersion = -12345;
    // Number of accounts on this device: guests, and those of social platforms.
    int guestCnt = 0, socialCnt = 0;
};

// The account that is signed in or signing in.
struct HttpUserInfo {
    enum EN_ACCOUNT_TYPE { Guest, Facebook, WeChat, Publisher, Apple };

    EN_ACCOUNT_TYPE accountType = Publisher;
    std::string account = "EmptyGuest";  // its id on the platform
    std::string name;
    std::string imageUrl;
    HttpCallbackData httpCallbackData;
    int uniqueUserId = -5566;  // placeholder until the sign-in
};
