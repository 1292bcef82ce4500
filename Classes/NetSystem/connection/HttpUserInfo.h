#pragma once

// The account of the player who is signed in.
struct HttpUserInfo {
    enum EN_ACCOUNT_TYPE { Guest, Facebook, WeChat, Publisher, Apple };
};
