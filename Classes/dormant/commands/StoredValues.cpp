#include "dormant/commands/StoredValues.h"

#include "NetSystem/connection/NetCommonUtils.h"
#include "kit/Json.h"

using namespace NetModelSpace;
using Family = StoredValues;

namespace {

int read(const Json& value, int otherwise) { return value.toInt(otherwise); }
float read(const Json& value, float otherwise) { return float(value.toDouble(otherwise)); }
bool read(const Json& value, bool) { return value.toBool(); }
std::string read(const Json& value, const std::string& otherwise) { return value.toText(otherwise); }

template <class T>
Family::Done<std::string> finding(const std::string& key, const T& otherwise, const Family::OnFound<T>& done) {
    if (!done) return nullptr;
    return [=](bool, const std::string& json) {
        const Json value = Json::parse(json)[key];
        value ? done(true, read(value, otherwise), otherwise) : done(false, otherwise, otherwise);
    };
}

}  // namespace

void Family::sendMsg_userDefaultGetInt(const std::string& name, const std::string& key, int otherwise,
                                       OnFound<int> done) {
    ask<std::string>("402", name + "_getInt", NetCommonUtils::getClientToServerDataString(key, otherwise),
                     finding(key, otherwise, done));
}

void Family::sendMsg_userDefaultGetFloat(const std::string& name, const std::string& key, float otherwise,
                                         OnFound<float> done) {
    ask<std::string>("404", name + "_getFloat", NetCommonUtils::getClientToServerDataString(key, otherwise),
                     finding(key, otherwise, done));
}

void Family::sendMsg_userDefaultGetBool(const std::string& name, const std::string& key, bool otherwise,
                                        OnFound<bool> done) {
    ask<std::string>("405", name + "_getBool", NetCommonUtils::getClientToServerDataString(key, otherwise),
                     finding(key, otherwise, done));
}

void Family::sendMsg_userDefaultGetString(const std::string& name, const std::string& key, const std::string& otherwise,
                                          OnFound<std::string> done) {
    ask<std::string>("403", name + "_getStr", NetCommonUtils::getClientToServerDataString(key, otherwise),
                     finding(key, otherwise, done));
}

// ---- Values of any type

namespace {

using Map = Family::Map;
using Pairs = Family::Pairs;

// Converts a reply to the result. `mark` is the suffix of the request's name.
template <class Result> struct Form;

template <> struct Form<std::string> {
    static constexpr char mark = '2';
    static std::string read(const std::string& json, const Pairs&) { return json; }
};

template <> struct Form<Map> {
    static constexpr char mark = '4';
    static Map read(const std::string& json, const Pairs& asked) {
        return NetCommonUtils::getResultMapFromJsonWithOriginalVector(json, asked);
    }
};

template <> struct Form<Pairs> {
    static constexpr char mark = '3';
    static Pairs read(const std::string& json, const Pairs& asked) {
        const Map values = Form<Map>::read(json, asked);
        Pairs pairs;
        for (const WPair& each : asked) {
            if (values.contains(each.key)) pairs.push_back({each.key, values.at(each.key)});
        }
        return pairs;
    }
};

template <> struct Form<Value> {
    static constexpr char mark = '1';
    static Value read(const std::string& json, const Pairs& asked) {
        const Pairs pairs = Form<Pairs>::read(json, asked);
        if (!pairs.empty()) return pairs[0].value;
        return asked.empty() ? Value() : NetCommonUtils::getDefaultValueForTesso2dValueType(asked[0].value.kind());
    }
};

template <class Result>
void askFor(const char* cmd, const std::string& name, const Pairs& pairs, const Family::Done<Result>& done) {
    const auto hear = [=](bool succeeded, const std::string& text) {
        if (done) done(succeeded, Form<Result>::read(text, pairs));
    };
    Family::sendMsg_raw_withDataString(
        cmd, name + Form<Result>::mark, NetCommonUtils::getClientToServerDataString(pairs),
        [hear](const std::string& json) { hear(true, json); },
        [hear](const std::string& reason, BasicDetail_errorModel) { hear(false, reason); });
}

}  // namespace

template <class Result>
void Family::sendMsg_userDefaultGet(const std::string& name, const Pairs& asked, const Done<Result>& done) {
    askFor("406", name + "_mulGet", asked, done);
}

template <class Result>
void Family::sendMsg_userDefaultDeltaSet(const std::string& name, const Pairs& changes, const Done<Result>& done) {
    askFor("407", name + "_delta", changes, done);
}

template void Family::sendMsg_userDefaultGet(const std::string&, const Pairs&, const Done<Map>&);
template void Family::sendMsg_userDefaultGet(const std::string&, const Pairs&, const Done<Pairs>&);
template void Family::sendMsg_userDefaultGet(const std::string&, const Pairs&, const Done<Value>&);
template void Family::sendMsg_userDefaultGet(const std::string&, const Pairs&, const Done<std::string>&);
template void Family::sendMsg_userDefaultDeltaSet(const std::string&, const Pairs&, const Done<Map>&);
template void Family::sendMsg_userDefaultDeltaSet(const std::string&, const Pairs&, const Done<Pairs>&);
template void Family::sendMsg_userDefaultDeltaSet(const std::string&, const Pairs&, const Done<Value>&);
template void Family::sendMsg_userDefaultDeltaSet(const std::string&, const Pairs&, const Done<std::string>&);
