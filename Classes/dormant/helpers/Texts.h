#pragma once

#include <string>
#include <vector>

#include "kit/Value.h"

// Texts made, cut and converted, beyond core/Helpers.h and core/WStringUtils.h.

// The nearest whole number, halves away from zero.
int getFixedInt(float number);
inline std::string llToString(long long number) { return std::to_string(number); }
inline std::string getNumString(int number) { return std::to_string(number); }
inline std::string BoolToString(bool value) { return value ? "TRUE" : "FALSE"; }
// As it stands in a query; "" for lists and maps.
std::string getSqlStringFromTesso2dValue(const Value& value);
// In rupiahs, from one in dollars: "0.99".
std::string getPrice(const std::string& dollarPrice);

// The pieces between the separators, without the empty ones.
std::vector<std::string> splitWithoutEmpty(const std::string& text, char separator);
// Latin letters only.
void toLowerCase(std::string& text);
// Take away this one character, and tell whether it was there.
bool removeCharAtTheEnd(std::string& text, char c);
bool removeCharAtTheFirst(std::string& text, char c);
bool hasPrefixString_ignoreCase(std::string text, std::string prefix);

// Between the characters of the system and its texts; what can't be converted is empty.
std::string w2c(const wchar_t* text);
std::wstring c2w(const char* text);
// The same whatever the system speaks; "?" for what is no character.
std::string WStrToUTF8(const std::wstring& text);
