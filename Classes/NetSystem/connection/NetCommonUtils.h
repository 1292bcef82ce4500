#pragma once

#include <map>
#include <string>
#include <vector>

#include "NetSystem/NetModels/WPair.h"

// Converts values to the JSON of requests, and back from that of replies. Also checks the device's network.
class NetCommonUtils {
public:
    // An object with one member for each pair, in their order; without pairs, with a placeholder.
    static std::string getClientToServerDataString(const std::vector<WPair>& pairs);
    static std::string getClientToServerDataString(const std::string& key, const Value& value);
    static std::string getJsonStringFromTesso2dValue(const Value& value);

    // The reply's values for the requested keys; missing ones are 0, false or "". Empty if the reply isn't an object.
    static std::map<std::string, Value> getResultMapFromJsonWithOriginalVector(const std::string& reply,
                                                                               const std::vector<WPair>& requested);

    // The value of a missing member: 0, false or "".
    static Value getDefaultValueForTesso2dValueType(Value::Kind kind);

    // If the device is offline, offers to open the system's network settings.
    static void checkNetworkSettings();
};
