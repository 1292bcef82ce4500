#pragma once

#include <string>
#include <vector>

#include "kit/Model.h"

// What the server may not have heard of. The device keeps it for the player's next sign-in, from before a batch goes
// out until all is answered: either of the two may be gone at any time.
struct UnsentMessages {
    static UnsentMessages of(const std::string& account);
    static void forget(const std::string& account);
    void keep(const std::string& account) const;

    int since = 0;                   // when the account was made: another server has one of the same name
    int lastId = 0;                  // the number of the latest one
    std::vector<std::string> texts;  // in their order
    JSON_FIELDS(since, lastId, texts)
};
