#pragma once

#include <algorithm>
#include <cmath>
#include <concepts>
#include <cstdint>
#include <limits>
#include <string>
#include <string_view>

// Number conversions with a defined result for any input, such as data from a server or a file.
namespace numbers {

// The number at the start of a text, after white space; 0 when there is none.
int64_t parseInteger(std::string_view text);
double parseReal(std::string_view text);

// Always with a decimal point, whatever the locale; 0 for NaN and infinity.
std::string toText(double number, int decimals);
// The shortest text that reads as the same number.
std::string toText(double number);

// Clamps to the range of the result.
template <std::integral To> constexpr To clampTo(int64_t number) {
    if constexpr (sizeof(To) == 8)
        return std::is_signed_v<To> ? To(number) : To(std::max<int64_t>(number, 0));
    else
        return To(std::clamp<int64_t>(number, std::numeric_limits<To>::min(), std::numeric_limits<To>::max()));
}

// Truncates the fraction and clamps; 0 for NaN.
template <std::integral To> constexpr To truncateTo(double number) {
    if (std::isnan(number)) return 0;
    if (number <= double(std::numeric_limits<To>::min())) return std::numeric_limits<To>::min();
    if (number >= double(std::numeric_limits<To>::max())) return std::numeric_limits<To>::max();
    return To(number);
}

}  // namespace numbers
