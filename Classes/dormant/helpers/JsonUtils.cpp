/*
 * Classifies JSON texts by their outermost value, and merges or splits them by parsing and writing
 * them anew. Merging several objects is a chain of merges of two, which rely on getJsonType() to
 * pass over what has no members.
 */
#include "dormant/helpers/JsonUtils.h"

#include "kit/Json.h"

JsonUtils_common::Type JsonUtils_common::getJsonType(const std::string& text) {
    const Json json = Json::parse(text);
    if (json.isObject()) return json.size() ? Object : EmptyObject;
    if (json.isArray()) return json.size() ? Array : EmptyArray;
    return Other;
}

std::string JsonUtils_common::appendObjectJsonString(const std::string& base, const std::string& addition) {
    // If neither text is an object with members, this returns `addition`, whatever it is.
    if (getJsonType(base) != Object) return addition;
    if (getJsonType(addition) != Object) return base;
    JsonWriter json;
    json.startObject();
    for (const std::string& object : {base, addition}) {
        // Names aren't compared: {"a":1} and {"a":2} become {"a":1,"a":2}.
        for (const auto& [name, value] : Json::parse(object).members()) json.key(name).raw(value.write());
    }
    return json.endObject().result();
}

std::string JsonUtils_common::stitchMultipleObjectJsonString(std::initializer_list<std::string> objects) {
    std::string all;
    // Goes from left to right, so members keep the order of the arguments.
    for (const std::string& object : objects) all = appendObjectJsonString(all, object);
    return all;
}

std::vector<std::string> JsonUtils_common::getLeafJsonStringVectorFromContainerJsonStringWithKey(
    const std::string& json) {
    std::vector<std::string> parts;
    for (const Json& element : Json::parse(json).elements()) parts.push_back(element.write());
    return parts;
}
