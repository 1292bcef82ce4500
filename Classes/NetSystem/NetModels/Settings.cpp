/*
 * Loads the shared settings on first use and mixes their salts into two kinds of MD5 hash.
 */
#include "NetSystem/NetModels/Settings.h"

#include "kit/Files.h"
#include "kit/Log.h"
#include "kit/Md5.h"

Settings& Settings::In() {
    // Runs once, at the first call. If reading fails, the defaults take over: empty salts and
    // ports 0.
    static Settings settings = [] {
        const auto read = ajson::tryRead<Settings>(Files::read("settings.json"));
        if (!read) Log::error("settings.json is missing or broken");  // its content is secret and stays out of the log
        return read.value_or(Settings());
    }();
    return settings;
}

std::string requestChecksum(const Settings& settings, const std::string& header, int userId, const std::string& data) {
    // For user 7 the inner text is header, "7", data and first salt, joined without separators.
    // Game and server must keep this order to get equal checksums.
    return md5(md5(header + std::to_string(userId) + data + settings.checksumSalt1) + settings.checksumSalt2);
}

std::string hashAccountId(const Settings& settings, const std::string& accountId) {
    return md5(md5(accountId + settings.recordSalt1) + settings.recordSalt2);
}
