#pragma once

#include <string>

#include "kit/Value.h"

// Persistent key-value store of one profile on this device: settings, flags, counters. Thread-safe.
//
// A write is seen by the next read at once and is on disk within a second, or when flush() returns. The file is in
// the writable folder; as long as there is none, values live in memory only.
class KeyValueStore {
public:
    // Return `fallback` for a missing key. Values of other scalar types are converted.
    static bool getBool(const std::string& key, bool fallback = false);
    static int getInt(const std::string& key, int fallback = 0);
    static float getFloat(const std::string& key, float fallback = 0);
    static double getDouble(const std::string& key, double fallback = 0);
    static std::string getText(const std::string& key, const std::string& fallback = "");

    // Bool, int, float, double or text.
    static void set(const std::string& key, Value value);
    static void remove(const std::string& key);
    static void flush();
};
