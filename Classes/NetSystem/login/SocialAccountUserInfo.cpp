#include "NetSystem/login/SocialAccountUserInfo.h"

#include "NetSystem/NetModels/Settings.h"
#include "kit/Json.h"
#include "kit/KeyValueStore.h"

namespace {

// The account's JSON with another id. Members that this game doesn't know are kept.
std::string withId(const Json& account, const std::string& id) {
    JsonWriter writer;
    writer.startObject();
    for (const auto& [name, value] : account.members()) {
        writer.key(name);
        name == "openId" ? writer.text(id) : writer.raw(value.write());
    }
    return writer.endObject().result();
}

// The id is used as a file name, so it must be a hash.
bool isHash(const std::string& id) {
    return id.size() == 32 && id.find_first_not_of("0123456789abcdef") == std::string::npos;
}

}  // namespace

bool SocialAccountUserInfo::read(const Json& account) {
    for (const char* part : {"name", "picture", "openId"}) {
        if (!account[part].isText()) return false;
    }
    name = account["name"].toText();
    picture = account["picture"].toText();
    openId = account["openId"].toText();
    return true;
}

bool SocialAccountUserInfo::encryption(const std::string& json) {
    const Json account = Json::parse(json);
    // All players without an id would share one account.
    if (account["openId"].toText().empty() || !read(account)) return false;
    openId = hashAccountId(Settings::In(), openId);
    KeyValueStore::set("social_user_info", withId(account, openId));
    return true;
}

bool SocialAccountUserInfo::parseFromString(const std::string& json) {
    const Json account = Json::parse(json);
    return isHash(account["openId"].toText()) && read(account);
}
