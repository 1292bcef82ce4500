/*
 * Writes typed values as the JSON of a request, and reads a reply back with the types of the
 * requested pairs. Reading goes through toValue(), which keeps texts and booleans, converts
 * numbers to the wanted kind and replaces everything else by that kind's default. Separately from
 * this, it can send an offline player to the network settings.
 */
#include "NetSystem/connection/NetCommonUtils.h"

#include "NetSystem/host/ADSdk.h"
#include "core/texts_generated.h"
#include "kit/Json.h"
#include "kit/Numbers.h"
#include "ui/dialogs/PopUpLayer.h"

namespace {

using Kind = Value::Kind;

// Kinds without a case of their own give an int, so a number in the reply stays a number even if a
// text was requested.
Value numberOf(const Json& json, Kind kind) {
    switch (kind) {
        case Kind::Float: return float(json.toDouble());
        case Kind::Double: return json.toDouble();
        // Read with 64 bits because an unsigned can exceed the range of int: 3000000000 fits only
        // the former.
        case Kind::Unsigned: return numbers::clampTo<unsigned>(json.toInt64());
        default: return json.toInt();
    }
}

// Texts and booleans keep their type, whatever the requested one.
Value toValue(const Json& json, Kind kind) {
    if (json.isBool()) return json.toBool();
    if (json.isText()) return json.toText();
    return json.isNumber() ? numberOf(json, kind) : NetCommonUtils::getDefaultValueForTesso2dValueType(kind);
}

}  // namespace

std::string NetCommonUtils::getClientToServerDataString(const std::vector<WPair>& pairs) {
    if (pairs.empty()) return "{\"emptyName\":0}";
    JsonWriter json;
    json.startObject();
    // The value is JSON text already, with quotes if it needs them, so raw() must not quote it
    // again.
    for (const auto& [key, value] : pairs) json.key(key).raw(getJsonStringFromTesso2dValue(value));
    return json.endObject().result();
}

std::string NetCommonUtils::getClientToServerDataString(const std::string& key, const Value& value) {
    return getClientToServerDataString({{key, value}});
}

std::string NetCommonUtils::getJsonStringFromTesso2dValue(const Value& value) {
    return value.kind() == Kind::Text ? JsonWriter().text(value.toText()).result() : value.toText();
}

std::map<std::string, Value> NetCommonUtils::getResultMapFromJsonWithOriginalVector(
    const std::string& reply, const std::vector<WPair>& requested) {
    const Json json = Json::parse(reply);
    std::map<std::string, Value> values;
    if (!json.isObject()) return values;
    // Only the kind of the requested value counts: if the pair holds the int 5 and the key is
    // missing, the result is 0, not 5.
    for (const auto& [key, defaultValue] : requested) values[key] = toValue(json[key], defaultValue.kind());
    return values;
}

Value NetCommonUtils::getDefaultValueForTesso2dValueType(Kind kind) {
    switch (kind) {
        case Kind::Float: return 0.f;
        case Kind::Double: return 0.;
        case Kind::Bool: return false;
        case Kind::Text: return "";
        default: return 0;
    }
}

void NetCommonUtils::checkNetworkSettings() {
    if (ADSdk::getInstance()->isNetworkConnected()) return;
    const RefPtr<PopUpLayer> popUp = PopUpLayer::create(text::youAreOffline, -1, -1, -1);
    constexpr int yes = 2;
    popUp->setButtonClickCallBackFunc([](int tag) {
        if (tag == yes) ADSdk::getInstance()->openNetworkSetting();
    });
    openPopUp(popUp);
}
