#pragma once

#include <map>
#include <string>
#include <vector>

#include "NetSystem/NetModels/WPair.h"

// Values of many kinds as the JSON of requests and replies.
class NetCommonUtils {
public:
    // An object with one member for each pair, in their order; a name may come twice.
    static std::string getClientToServerDataString(const std::vector<WPair>& pairs);
    static std::string getClientToServerDataString(const std::string& key, const Value& value);
    static std::string getJsonStringFromTesso2dValue(const Value& value);

    // The values of a reply for the keys that were asked; what it lacks is 0, false or "". Empty when it is no object.
    static std::map<std::string, Value> getResultMapFromJsonWithOriginalVector(const std::string& reply,
                                                                               const std::vector<WPair>& asked);

    // 0, false or "".
    static Value getDefaultValueForTesso2dValueType(Value::Kind kind);

    // Without a network, offers the system's settings.
    static void checkNetworkSettings();
};
