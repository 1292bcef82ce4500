#pragma once

#include <string>

class Json;

// The player's account on a social platform.
struct SocialAccountUserInfo {
    std::string name;
    std::string picture;  // URL
    std::string openId;   // hashed; the original id isn't stored

    // Reads the host's report, hashes the id and saves the account on the device. False, without any change, if a
    // member is missing or the id is empty.
    bool encryption(const std::string& json);
    // Reads the account that the device has saved.
    bool parseFromString(const std::string& json);

private:
    bool read(const Json& account);
};
