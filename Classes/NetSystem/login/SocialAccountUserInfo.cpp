#include "NetSystem/login/SocialAccountUserInfo.h"

#include "NetSystem/NetModels/Settings.h"
#include "kit/Json.h"
#include "kit/KeyValueStore.h"

namespace {

// The account as it came, also with what this game doesn't know of, under another id.
std::string withId(const Json& account, const std::string& id) {
    JsonWriter writer;
    writer.startObject();
    for (const auto& [name, value] : account.members()) {
        writer.key(name);
        name == "openId" ? writer.text(id) : writer.raw(value.write());
    }
    return writer.endObject().result();
}

}  // namespace

bool SocialAccountUserInfo::encryption(const std::string& json) {
    const Json account = Json::parse(json);
    for (const char* part : {"name", "picture", "openId"}) {
        if (!account[part].isText()) return false;
    }
    name = account["name"].toText();
    picture = account["picture"].toText();
    openId = recordSignature(Settings::In(), account["openId"].toText());
    KeyValueStore::set("social_user_info", withId(account, openId));
    return true;
}
