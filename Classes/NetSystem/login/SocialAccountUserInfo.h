#pragma once

#include <string>

class Json;

// Who the player is to the platform on which he has signed in.
struct SocialAccountUserInfo {
    std::string name;
    std::string picture;  // its address
    std::string openId;   // hashed: the platform's own id is stored nowhere

    // From what the host reports. Remembered on the device for the next start. False, and nothing changed, when a part
    // is missing.
    bool encryption(const std::string& json);
    // From what the device remembers.
    bool parseFromString(const std::string& json);

private:
    bool read(const Json& account);
};
