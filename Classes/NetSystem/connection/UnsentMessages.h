#pragma once

#include <string>
#include <vector>

#include "kit/Model.h"

// What the player's last session could not tell the server any more: it was gone, and he gave up waiting. The device
// keeps it for his next sign-in.
struct UnsentMessages {
    // Nothing, when it is another account's.
    static UnsentMessages of(const std::string& account);
    static void forget(const std::string& account);
    void keep() const;

    std::string account;
    int lastId = 0;                  // the number of the latest one
    std::vector<std::string> texts;  // in their order
    JSON_FIELDS(account, lastId, texts)
};
