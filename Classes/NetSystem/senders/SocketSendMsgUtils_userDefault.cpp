#include "NetSystem/senders/SocketSendMsgUtils_userDefault.h"

#include "NetSystem/connection/NetCommonUtils.h"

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

// ---- Reading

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
