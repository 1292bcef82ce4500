#pragma once

#include <string>
#include <vector>

#include "kit/Value.h"

// String functions beyond core/Helpers.h and core/WStringUtils.h.

// The nearest whole number, halves away from zero.
int getFixedInt(float number);
inline std::string llToString(long long number) { return std::to_string(number); }
inline std::string getNumString(int number) { return std::to_string(number); }
inline std::string BoolToString(bool value) { return value ? "TRUE" : "FALSE"; }
// The value as an SQL literal; "" for lists and maps.
std::string getSqlStringFromTesso2dValue(const Value& value);
// The price in rupiahs of a product that costs this many dollars, such as "0.99". The highest one for unknown prices.
std::string getPrice(const std::string& dollarPrice);

// The pieces between the separators, without the empty ones.
std::vector<std::string> splitWithoutEmpty(const std::string& text, char separator);
// Only changes the letters A to Z.
void toLowerCase(std::string& text);
// Removes the last character if it is `c`; false if it isn't.
bool removeCharAtTheEnd(std::string& text, char c);
// Removes the first character if it is `c`; false if it isn't.
bool removeCharAtTheFirst(std::string& text, char c);
bool hasPrefixString_ignoreCase(std::string text, std::string prefix);

// Convert between wide strings and the encoding of the C locale; empty on failure.
std::string w2c(const wchar_t* text);
std::wstring c2w(const char* text);
// Independent of the locale. Numbers above the last code point become "?".
std::string WStrToUTF8(const std::wstring& text);
