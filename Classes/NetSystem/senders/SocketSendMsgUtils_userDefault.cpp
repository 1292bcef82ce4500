#include "NetSystem/senders/SocketSendMsgUtils_userDefault.h"

#include "NetSystem/connection/NetCommonUtils.h"
#include "kit/Json.h"

using namespace NetModelSpace;
using Family = SocketSendMsgUtils_userDefault;

// ---- Writing

void Family::sendMsg_userDefaultSet(const std::string& name, const std::string& key, const Value& value, OnSet done,
                                    bool playAnim) {
    ask<FromServerDefaultModel>("401", name + "_set", NetCommonUtils::getClientToServerDataString(key, value),
                                onlyStatus(std::move(done)), {.playAnim = playAnim});
}

void Family::sendMsg_userDefaultSet(const std::string& name, const Pairs& pairs, OnSet done, bool playAnim) {
    if (pairs.empty()) return;
    ask<FromServerDefaultModel>("401", name + "_mulSet", NetCommonUtils::getClientToServerDataString(pairs),
                                onlyStatus(std::move(done)), {.playAnim = playAnim});
}

// ---- Reading many

namespace {

using Pairs = Family::Pairs;
using Map = Family::Map;

// How a reply becomes a result, and how requests for that kind of result end their names.
template <class Result> struct Form;

template <> struct Form<Value> {
    static constexpr char mark = '1';
    static Value read(const std::string& json, const Pairs& asked) {
        if (asked.empty()) return {};
        return NetCommonUtils::getTesso2dValueFromJsonWithKey(json, asked[0].key, asked[0].value.kind());
    }
};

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
        return NetCommonUtils::getResultVectorFromJsonWithOriginalVector(json, asked);
    }
};

template <class Result>
SocketSendMsgUtils_abstract::Done<std::string> reading(const Pairs& asked, const Family::Done<Result>& done) {
    if (!done) return nullptr;
    return [=](bool succeeded, const std::string& json) { done(succeeded, Form<Result>::read(json, asked)); };
}

}  // namespace

template <class Result>
void Family::sendMsg_userDefaultGet(const std::string& name, const Pairs& asked, Done<Result> done) {
    ask<std::string>("406", name + "_mulGet" + Form<Result>::mark, NetCommonUtils::getClientToServerDataString(asked),
                     reading(asked, done));
}

template <class Result>
void Family::sendMsg_userDefaultDeltaSet(const std::string& name, const Pairs& changes, Done<Result> done) {
    ask<std::string>("407", name + "_delta" + Form<Result>::mark, NetCommonUtils::getClientToServerDataString(changes),
                     reading(changes, done));
}

template void Family::sendMsg_userDefaultGet(const std::string&, const Pairs&, Done<Value>);
template void Family::sendMsg_userDefaultGet(const std::string&, const Pairs&, Done<std::string>);
template void Family::sendMsg_userDefaultGet(const std::string&, const Pairs&, Done<Pairs>);
template void Family::sendMsg_userDefaultGet(const std::string&, const Pairs&, Done<Map>);
template void Family::sendMsg_userDefaultDeltaSet(const std::string&, const Pairs&, Done<Value>);
template void Family::sendMsg_userDefaultDeltaSet(const std::string&, const Pairs&, Done<std::string>);
template void Family::sendMsg_userDefaultDeltaSet(const std::string&, const Pairs&, Done<Pairs>);
template void Family::sendMsg_userDefaultDeltaSet(const std::string&, const Pairs&, Done<Map>);

// ---- Reading one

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
