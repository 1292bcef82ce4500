#pragma once

#include <initializer_list>
#include <string>
#include <vector>

// Merges and splits JSON texts.
class JsonUtils_common {
public:
    enum Type { Other, EmptyObject, EmptyArray, Object, Array };
    static Type getJsonType(const std::string& json);

    // Merges the members of two objects, duplicate names included. If one has none, returns the other unchanged.
    static std::string appendObjectJsonString(const std::string& base, const std::string& addition);
    static std::string stitchMultipleObjectJsonString(std::initializer_list<std::string> objects);

    // The elements of an array, as JSON texts.
    static std::vector<std::string> getLeafJsonStringVectorFromContainerJsonStringWithKey(const std::string& json);
};
