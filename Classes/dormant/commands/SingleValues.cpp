// Reading one of the player's kept values, of a known kind.

#include "NetSystem/connection/NetCommonUtils.h"
#include "NetSystem/senders/SocketSendMsgUtils_userDefault.h"
#include "kit/Json.h"

using Family = SocketSendMsgUtils_userDefault;

namespace {

// The type of otherwise chooses the overload, so finding needs no case for each kind.
int read(const Json& value, int otherwise) { return value.toInt(otherwise); }
float read(const Json& value, float otherwise) { return float(value.toDouble(otherwise)); }
// The only kind that ignores its fallback; finding calls it only when there is a value to read.
bool read(const Json& value, bool) { return value.toBool(); }
std::string read(const Json& value, const std::string& otherwise) { return value.toText(otherwise); }

// Wraps done into a callback for the raw reply, which ignores the success flag and goes by the
// value under key. With key "wins" and otherwise 5, {"wins":8} gives done(true, 8, 5), and a reply
// without that key gives done(false, 5, 5).
template <class T>
Family::Done<std::string> finding(const std::string& key, const T& otherwise, const Family::OnFound<T>& done) {
    // An empty callback stays empty; wrapped, it would look callable and throw when the reply
    // comes.
    if (!done) return nullptr;
    return [=](bool, const std::string& json) {
        const Json value = Json::parse(json)[key];
        value ? done(true, read(value, otherwise), otherwise) : done(false, otherwise, otherwise);
    };
}

}  // namespace

void Family::sendMsg_userDefaultGetInt(const std::string& name, const std::string& key, int otherwise,
                                       OnFound<int> done) {
    // Sends otherwise as the value for key; the suffix keeps the request's name apart from reads
    // of other kinds under the same name.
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
    // Each kind has its own command: 402 for int, 404 for float, 405 for bool and 403 for text.
    ask<std::string>("403", name + "_getStr", NetCommonUtils::getClientToServerDataString(key, otherwise),
                     finding(key, otherwise, done));
}
