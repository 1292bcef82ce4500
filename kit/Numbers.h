#pragma once

#include <algorithm>
#include <cmath>
#include <concepts>
#include <cstdint>
#include <limits>
#include <string>
#include <string_view>

// Numbers from texts and from other numbers, always with a defined result, whatever a server or a file holds.
namespace numbers {

// The number at the start of a text, after white space; 0 when there is none.
int64_t wholeFromText(std::string_view text);
double realFromText(std::string_view text);

// With a point in every language, never "nan" or "inf".
std::string toText(double number, int decimals);
// The shortest text that reads as the same number.
std::string toText(double number);

// Beyond the range of the result its nearest end is taken.
template <std::integral To> constexpr To clampTo(int64_t number) {
    if constexpr (sizeof(To) == 8)
        return std::is_signed_v<To> ? To(number) : To(std::max<int64_t>(number, 0));
    else
        return To(std::clamp<int64_t>(number, std::numeric_limits<To>::min(), std::numeric_limits<To>::max()));
}

// As above, and a fraction is cut off.
template <std::integral To> constexpr To cutTo(double number) {
    if (std::isnan(number)) return 0;
    if (number <= double(std::numeric_limits<To>::min())) return std::numeric_limits<To>::min();
    if (number >= double(std::numeric_limits<To>::max())) return std::numeric_limits<To>::max();
    return To(number);
}

}  // namespace numbers
