#pragma once

#include <string>

// What is particular to one installation of game and server: addresses, ids at partners, salts. Both read the same
// packaged file, "settings.plist". Values never go into a log.
class Settings {
public:
    // A missing one is an error in the log, and empty.
    static std::string get(const std::string& name);
};
