/*
 * Sends single commands to the server and hands typed results to callbacks. The four typed getters
 * share one path: each sends a key with its default, and `finding` wraps the caller's callback in
 * one that parses the reply's JSON, picks the key and converts it with the `read` overload for the
 * default's type. The other commands add to stored numbers, fetch the profile and open a chest.
 */
#include "dormant/commands/SpareCommands.h"

#include "NetSystem/connection/Batch.h"
#include "NetSystem/connection/NetCommonUtils.h"
#include "kit/Json.h"

using namespace NetModelSpace;
using Family = SpareCommands;

namespace {

// The type of the default selects the overload, and with it the conversion. The one for bool has
// no use for the default.
int read(const Json& value, int otherwise) { return value.toInt(otherwise); }
float read(const Json& value, float otherwise) { return float(value.toDouble(otherwise)); }
bool read(const Json& value, bool) { return value.toBool(); }
std::string read(const Json& value, const std::string& otherwise) { return value.toText(otherwise); }

template <class T>
Family::Done<std::string> finding(const std::string& key, const T& otherwise, const Family::OnFound<T>& done) {
    // Without a callback there is nothing to parse for, so the request goes out with a null
    // handler.
    if (!done) return nullptr;
    // The success flag is ignored: only a value under the key counts as found. For key "coins"
    // with default 5, the reply {"coins":12} leads to done(true, 12, 5), and {} to done(false, 5,
    // 5).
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

void Family::sendMsg_userDefaultDeltaSet(const std::string& name, const std::vector<WPair>& changes,
                                         const Done<std::map<std::string, Value>>& done) {
    ask<std::string>("407", name + "_delta4", NetCommonUtils::getClientToServerDataString(changes),
                     {[=](bool succeeded, const std::string& json) {
                         // The changes are passed along with the reply to build the result map,
                         // after a failure too.
                         if (done)
                             done(succeeded, NetCommonUtils::getResultMapFromJsonWithOriginalVector(json, changes));
                     }});
}

void Family::sendMsg_getBasicUserInfo(const std::string& name, Done<BasicUserInfo> done) {
    ask<BasicUserInfo>("204", name, EmptyModel(), std::move(done));
}

void Family::sendMsg_openChestDirectly(const std::string& name, int chestId, Done<OpenChest> done) {
    OpenChestParameter request;
    request.chestId = chestId;
    ask<OpenChest>("301", name, request, {[done](bool succeeded, const OpenChest& chest) {
                       if (!done) return;
                       // A failure is reported without opening a batch.
                       if (!succeeded) return done(false, chest);
                       // Must exist before `done` runs and lasts until this callback returns, so
                       // it covers what `done` sends directly, but not what it sends later from
                       // callbacks of its own.
                       const Batch batch("openChestDirectly_TROPHY");
                       done(true, chest);
                   }});
}
