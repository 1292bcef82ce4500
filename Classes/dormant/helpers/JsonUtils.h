#pragma once

#include <initializer_list>
#include <string>
#include <vector>

// Objects made of others, and what others are made of, as texts.
class JsonUtils_common {
public:
    enum Type { Other, EmptyObject, EmptyArray, Object, Array };
    static Type getJsonType(const std::string& json);

    // Members of both; a name that both have comes twice. Where one has no members, the other as it is.
    static std::string appendObjectJsonString(const std::string& base, const std::string& addition);
    static std::string stitchMultipleObjectJsonString(std::initializer_list<std::string> objects);

    // The elements of an array, as they stand there.
    static std::vector<std::string> getLeafJsonStringVectorFromContainerJsonStringWithKey(const std::string& json);
};
