#pragma once

#include <string>
#include <vector>

#include "kit/Model.h"

// Unacknowledged messages, saved on the device for the player's next sign-in: before each batch is sent, when the game
// goes to the background, and at the end of the session. Deleted once all are acknowledged.
struct UnsentMessages {
    static UnsentMessages load(const std::string& account);
    static void remove(const std::string& account);
    void save(const std::string& account) const;

    int since = 0;                   // creation time of the account; another server may have one of the same name
    int lastId = 0;                  // the latest message id
    std::vector<std::string> texts;  // in order
    JSON_FIELDS(since, lastId, texts)
};
