/*
 * Reads and changes values in the player's store on the server, in two ways. The typed getters
 * send one key each and convert the reply with a `read` overload. The general requests send a list
 * of pairs through `requestValues`, which leaves the form of the result to a `ReplyFormat`
 * specialisation: Value builds on Pairs, and Pairs on Map. Success and failure of a general
 * request both end in the same reader and the same callback.
 */
#include "dormant/commands/StoredValues.h"

#include "NetSystem/connection/NetCommonUtils.h"
#include "kit/Json.h"

using namespace NetModelSpace;

namespace {

// Overloads chosen by the type of the fallback, so that `makeReplyHandler` can be one template for
// the four getters.
int read(const Json& value, int fallback) { return value.toInt(fallback); }
float read(const Json& value, float fallback) { return float(value.toDouble(fallback)); }
bool read(const Json& value, bool) { return value.toBool(); }
std::string read(const Json& value, const std::string& fallback) { return value.toText(fallback); }

template <class T>
StoredValues::Done<std::string> makeReplyHandler(const std::string& key, const T& fallback,
                                                 const StoredValues::OnValue<T>& done) {
    // A null callback stays null instead of being wrapped in a handler that would call it.
    if (!done) return nullptr;
    // Whether the request succeeded is not looked at: without a value under the key, the caller
    // gets false and the fallback twice. With fallback 5, a stored 12 arrives as (true, 12, 5).
    return [=](bool, const std::string& json) {
        const Json value = Json::parse(json)[key];
        value ? done(true, read(value, fallback), fallback) : done(false, fallback, fallback);
    };
}

}  // namespace

void StoredValues::sendMsg_userDefaultGetInt(const std::string& name, const std::string& key, int fallback,
                                             OnValue<int> done) {
    ask<std::string>("402", name + "_getInt", NetCommonUtils::getClientToServerDataString(key, fallback),
                     makeReplyHandler(key, fallback, done));
}

void StoredValues::sendMsg_userDefaultGetFloat(const std::string& name, const std::string& key, float fallback,
                                               OnValue<float> done) {
    ask<std::string>("404", name + "_getFloat", NetCommonUtils::getClientToServerDataString(key, fallback),
                     makeReplyHandler(key, fallback, done));
}

void StoredValues::sendMsg_userDefaultGetBool(const std::string& name, const std::string& key, bool fallback,
                                              OnValue<bool> done) {
    ask<std::string>("405", name + "_getBool", NetCommonUtils::getClientToServerDataString(key, fallback),
                     makeReplyHandler(key, fallback, done));
}

void StoredValues::sendMsg_userDefaultGetString(const std::string& name, const std::string& key,
                                                const std::string& fallback, OnValue<std::string> done) {
    ask<std::string>("403", name + "_getStr", NetCommonUtils::getClientToServerDataString(key, fallback),
                     makeReplyHandler(key, fallback, done));
}

// ---- Values of any type

namespace {

using Map = StoredValues::Map;
using Pairs = StoredValues::Pairs;

// Converts a reply to the result type. `suffix` is appended to the request's name.
template <class Result> struct ReplyFormat;

// Passes the text through unparsed, so a caller with this result type sees the reason itself after
// a failure.
template <> struct ReplyFormat<std::string> {
    static constexpr char suffix = '2';
    static std::string read(const std::string& json, const Pairs&) { return json; }
};

template <> struct ReplyFormat<Map> {
    static constexpr char suffix = '4';
    static Map read(const std::string& json, const Pairs& defaults) {
        // The defaults go along because the result is built from both the JSON and the original
        // pairs.
        return NetCommonUtils::getResultMapFromJsonWithOriginalVector(json, defaults);
    }
};

template <> struct ReplyFormat<Pairs> {
    static constexpr char suffix = '3';
    static Pairs read(const std::string& json, const Pairs& defaults) {
        const Map values = ReplyFormat<Map>::read(json, defaults);
        Pairs pairs;
        // Walks the defaults rather than the map, which is sorted by key, to keep the caller's
        // order. Keys that the map lacks are left out, so the result can be shorter than the
        // request, and positions need not match.
        for (const WPair& each : defaults) {
            if (values.contains(each.key)) pairs.push_back({each.key, values.at(each.key)});
        }
        return pairs;
    }
};

template <> struct ReplyFormat<Value> {
    static constexpr char suffix = '1';
    static Value read(const std::string& json, const Pairs& defaults) {
        const Pairs pairs = ReplyFormat<Pairs>::read(json, defaults);
        // The emptiness checks here and below guard both accesses to a first element.
        if (!pairs.empty()) return pairs[0].value;
        // Only the kind of the first default is used here, not its value: the caller gets a
        // general default of that kind. Without any defaults it gets an empty Value.
        return defaults.empty() ? Value()
                                : NetCommonUtils::getDefaultValueForTesso2dValueType(defaults[0].value.kind());
    }
};

// Sends the pairs and reads the answer as `Result`. The suffix makes the request's name tell the
// result type: a Map request called "shop" goes out as "shop_mulGet4" or "shop_delta4".
template <class Result>
void requestValues(const char* cmd, const std::string& name, const Pairs& pairs,
                   const StoredValues::Done<Result>& done) {
    // `text` is the JSON after a success and the reason after a failure. Copies of the pairs and
    // the callback are kept, as the reply may come after the caller's own have gone.
    const auto onReply = [=](bool succeeded, const std::string& text) {
        if (done) done(succeeded, ReplyFormat<Result>::read(text, pairs));
    };
    // The raw call is used because the reader needs the reply's text, and because the reason of a
    // failure has to reach it as well.
    StoredValues::sendMsg_raw_withDataString(
        cmd, name + ReplyFormat<Result>::suffix, NetCommonUtils::getClientToServerDataString(pairs),
        [onReply](const std::string& json) { onReply(true, json); },
        [onReply](const std::string& reason, BasicDetail_errorModel) { onReply(false, reason); });
}

}  // namespace

template <class Result>
void StoredValues::sendMsg_userDefaultGet(const std::string& name, const Pairs& defaults, const Done<Result>& done) {
    requestValues("406", name + "_mulGet", defaults, done);
}

template <class Result>
void StoredValues::sendMsg_userDefaultDeltaSet(const std::string& name, const Pairs& changes,
                                               const Done<Result>& done) {
    requestValues("407", name + "_delta", changes, done);
}

// The templates are defined in this source file, so other files can link only to the result types
// listed here. A new one needs a `ReplyFormat` specialisation and a line for each of the two
// methods.
template void StoredValues::sendMsg_userDefaultGet(const std::string&, const Pairs&, const Done<Map>&);
template void StoredValues::sendMsg_userDefaultGet(const std::string&, const Pairs&, const Done<Pairs>&);
template void StoredValues::sendMsg_userDefaultGet(const std::string&, const Pairs&, const Done<Value>&);
template void StoredValues::sendMsg_userDefaultGet(const std::string&, const Pairs&, const Done<std::string>&);
template void StoredValues::sendMsg_userDefaultDeltaSet(const std::string&, const Pairs&, const Done<Map>&);
template void StoredValues::sendMsg_userDefaultDeltaSet(const std::string&, const Pairs&, const Done<Pairs>&);
template void StoredValues::sendMsg_userDefaultDeltaSet(const std::string&, const Pairs&, const Done<Value>&);
template void StoredValues::sendMsg_userDefaultDeltaSet(const std::string&, const Pairs&, const Done<std::string>&);
