#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "NetSystem/connection/SentValues.h"
#include "NetSystem/store/WPair.h"
#include "engine/base/Ref.h"

// What the server keeps for the player: counters, marks, times, progress. Screens read it here at once; a write counts
// from when the server has confirmed it. Only the keys of ServerKeptKeys.h exist.
class UserDefaultNetDataCenter : public Ref {
public:
    using Done = std::function<void(bool)>;

    static UserDefaultNetDataCenter* getInstance();

    // Fetches everything, at the start of a session. Before that there are no keys.
    void preGetAllNetUserDefault(Done done);

    Value getDataForKey(const std::string& key, const Value& otherwise = 0) const;
    // With what is on its way and not yet confirmed. The next value of a key (a sum, a counter, one more bit) is always
    // made from this one: writes hold whole values, and would undo those before them.
    Value getNewestDataForKey(const std::string& key, const Value& otherwise = 0) const;

    // Unknown keys are dropped, and only the log hears of it.
    void setDataForKey(const std::string& key, const Value& value, Done done = nullptr, bool playAnim = true);
    // All or nothing. The tag tells writes apart that may be under way together.
    void setDataForKey(const std::vector<WPair>& pairs, Done done, const std::string& tag);
    // On this device alone, until the next start.
    void setDataForKeyLocal(const std::string& key, const Value& value);

    // Asks the server for one key.
    void getUserDefault(const std::string& key, const Value& otherwise,
                        std::function<void(bool succeeded, const Value& value)> done);
    // Progress from before the server kept it.
    void firstLoginUpload(Done done);

private:
    // Gives the function that takes the answer for these pairs, which are on their way from now on.
    Done sending(const std::vector<WPair>& pairs, const Done& done);

    std::map<std::string, Value> values;
    SentValues<std::string, Value> sent;
};
