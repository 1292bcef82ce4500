#include <algorithm>
#include <map>

#include "NetSystem/NetModels/BasicModels/Envelope.h"
#include "kit/Log.h"
#include "server/Commands.h"

// A key-value store for each player. Values keep their JSON type.
namespace server {

using namespace NetModelSpace;

namespace {

constexpr size_t maxValues = 1000;  // in one message; the game asks for about a hundred

// If a key occurs twice, its last value counts.
std::map<std::string, std::string> valuesOf(const Call& call) {
    const auto members = call.data.members();
    const auto isScalar = [](const auto& member) {
        return member.second.isText() || member.second.isNumber() || member.second.isBool();
    };
    if (!call.data.isObject() || members.size() > maxValues || !std::all_of(members.begin(), members.end(), isScalar)) {
        Log::warning("%s: the data isn't an object with up to 1000 numbers, texts and booleans",
                     describe(call).c_str());
        throw Refusal{InvalidRequest};
    }
    std::map<std::string, std::string> values;
    for (const auto& [key, value] : members) values[key] = value.write();
    return values;
}

FromServerDefaultModel storeValues(Call& call) {
    for (const auto& [key, value] : valuesOf(call)) {
        call.world.write("INSERT OR REPLACE INTO kept_value VALUES (?, ?, ?)", {call.player, key, value});
    }
    return statusReply<FromServerDefaultModel>(true);
}

// The request carries a default for each key that it asks for.
std::string getValues(Call& call) {
    auto values = valuesOf(call);
    SqliteRows kept = call.world.db.query("SELECT key, value FROM kept_value WHERE player = ?", {call.player});
    for (; !kept.atEnd(); kept.next()) {
        if (const auto requested = values.find(kept.getText("key")); requested != values.end()) {
            requested->second = kept.getText("value");
        }
    }
    JsonWriter json;
    json.startObject();
    for (const auto& [key, value] : values) json.key(key).raw(value);
    return json.endObject().result();
}

// Numbers are added to the stored value, or to 0; other types replace it. Returns the new values.
std::string addToValues(Call& call) {
    const auto changes = valuesOf(call);
    JsonWriter sums;
    sums.startObject();
    for (const auto& [key, text] : changes) {
        const Json change = Json::parse(text);
        const SqliteRows row =
            call.world.db.query("SELECT value FROM kept_value WHERE player = ? AND key = ?", {call.player, key});
        const Json kept = Json::parse(row.getText(size_t(0)));
        sums.key(key);
        if (change.isInt() && (kept.isInt() || !kept.isNumber())) {
            sums.integer(numbers::clampTo<int>(kept.toInt64() + change.toInt64()));
        } else if (change.isNumber()) {
            sums.number(kept.toDouble() + change.toDouble());
        } else {
            sums.raw(text);
        }
    }
    call.data = Json::parse(sums.endObject().result());
    storeValues(call);
    return call.data.write();
}

const Command storedValues[] = {{"401", storeValues}, {"402", getValues}, {"403", getValues},  {"404", getValues},
                                {"405", getValues},   {"406", getValues}, {"407", addToValues}};

}  // namespace

}  // namespace server
