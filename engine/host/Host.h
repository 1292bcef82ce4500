#pragma once

#include <algorithm>
#include <array>
#include <concepts>
#include <string>
#include <string_view>

#include "kit/Value.h"

// Calls methods of the host's Java activity: host::call<bool>("hasVideoWithPage", page). Call it only on the main
// thread. The JNI signature follows from the types of arguments and result. Without a host, or if the method is missing
// or throws, the result is false, 0 or "".
namespace host {

template <class T> constexpr std::string_view javaType() {
    if constexpr (std::same_as<T, void>)
        return "V";
    else if constexpr (std::same_as<T, bool>)
        return "Z";
    else if constexpr (std::same_as<T, int>)
        return "I";
    else if constexpr (std::same_as<T, Value::Map>)
        return "Ljava/util/Map;";
    else {
        static_assert(std::convertible_to<T, std::string>, "the host takes bool, int, texts and maps");
        return "Ljava/lang/String;";
    }
}

template <class Result, class... Arguments>
constexpr auto signature = [] {
    std::array<char, (javaType<Result>().size() + ... + javaType<Arguments>().size()) + 3> text{};
    char* end = text.data();
    for (std::string_view part :
         {std::string_view("("), javaType<Arguments>()..., std::string_view(")"), javaType<Result>()})
        end = std::copy(part.begin(), part.end(), end);
    return text;
}();

Value callMethod(const char* name, const char* signature, const Value::List& arguments);

template <class Result = void, class... Arguments> Result call(const char* name, const Arguments&... arguments) {
    const Value answer = callMethod(name, signature<Result, Arguments...>.data(), {Value(arguments)...});
    if constexpr (std::same_as<Result, bool>) return answer.toBool();
    if constexpr (std::same_as<Result, int>) return answer.toInt();
    if constexpr (std::same_as<Result, std::string>) return answer.toText();
}

}  // namespace host
