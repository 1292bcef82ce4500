#pragma once

#include <string>
#include <vector>

#include "kit/Value.h"

// The pieces between the separators, without the empty ones.
std::vector<std::string> splitWithoutEmpty(const std::string& text, char separator);
// Latin letters only.
void toLowerCase(std::string& text);

// Take away this one character, and tell whether it was there.
bool removeCharAtTheEnd(std::string& text, char c);
bool removeCharAtTheFirst(std::string& text, char c);

bool hasPrefixString_ignoreCase(std::string text, std::string prefix);

// As it stands in a query; "" for lists and maps.
std::string getSqlStringFromTesso2dValue(const Value& value);
// The server's hours since 1970, with minutes and seconds.
std::string getCurrentTimeString();
