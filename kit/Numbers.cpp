/*
 * Converts between text and numbers with std::from_chars and std::to_chars, which ignore the
 * locale, and gives a defined value where they fail. The parsers ignore what follows the number:
 * "12px" gives 12.
 */
#include "kit/Numbers.h"

#include <charconv>

namespace numbers {

namespace {

// std::from_chars knows neither leading white space nor a plus sign.
std::string_view trimmedStart(std::string_view text) {
    const size_t first = text.find_first_not_of(" \t\n\v\f\r");
    if (first == text.npos) return "";
    text.remove_prefix(first);
    // The plus stays before a minus, so that "+-5" gives 0, not -5.
    if (text.size() > 1 && text[0] == '+' && text[1] != '-') text.remove_prefix(1);
    return text;
}

}  // namespace

int64_t parseInteger(std::string_view text) {
    text = trimmedStart(text);
    int64_t number = 0;
    const auto result = std::from_chars(text.data(), text.data() + text.size(), number);
    if (result.ec != std::errc::result_out_of_range) return number;
    // On overflow from_chars leaves the number at 0, so the sign picks the limit.
    return text[0] == '-' ? std::numeric_limits<int64_t>::min() : std::numeric_limits<int64_t>::max();
}

double parseReal(std::string_view text) {
    text = trimmedStart(text);
    double number = 0;
    std::from_chars(text.data(), text.data() + text.size(), number);
    // from_chars also accepts "inf" and "nan".
    return std::isfinite(number) ? number : 0;
}

// Up to 89 decimals fit beside 309 digits, sign and point.
std::string toText(double number, int decimals) {
    if (!std::isfinite(number)) number = 0;
    char text[400];  // the largest double has 309 digits
    const auto result = std::to_chars(text, text + sizeof text, number, std::chars_format::fixed, decimals);
    return std::string(text, result.ptr);
}

std::string toText(double number) {
    if (!std::isfinite(number)) number = 0;
    char text[40];
    return std::string(text, std::to_chars(text, text + sizeof text, number).ptr);
}

}  // namespace numbers
