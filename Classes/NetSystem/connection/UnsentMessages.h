#pragma once

#include <string>
#include <vector>

#include "kit/Model.h"

// Unacknowledged messages, saved on the device for the player's next sign-in. They are saved before a batch is sent and
// deleted once all are acknowledged, as game or server may crash at any time.
struct UnsentMessages {
    static UnsentMessages load(const std::string& account);
    static void remove(const std::string& account);
    void save(const std::string& account) const;

    int since = 0;                   // creation time of the account; another server may have one of the same name
    int lastId = 0;                  // the latest message id
    std::vector<std::string> texts;  // in order
    JSON_FIELDS(since, lastId, texts)
};
