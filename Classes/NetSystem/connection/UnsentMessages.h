#pragma once

#include <string>
#include <vector>

#include "kit/Model.h"

// What the server may not have heard of by the end of a player's last session: one of the two was gone. The device
// keeps it for his next sign-in.
struct UnsentMessages {
    static UnsentMessages of(const std::string& account);
    static void forget(const std::string& account);
    void keep(const std::string& account) const;

    int since = 0;                   // when the account was made: another server has one of the same name
    int lastId = 0;                  // the number of the latest one
    std::vector<std::string> texts;  // in their order
    JSON_FIELDS(since, lastId, texts)
};
