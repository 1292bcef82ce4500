#pragma once

#include <string>
#include <vector>

class WStringUtils {
public:
    // The pieces between the separators, without the empty ones.
    static std::vector<std::string> split(const std::string& text, char separator);
    // Latin letters only.
    static void toUpperCase(std::string& text);
    static void toLowerCase(std::string& text);

    // Take away this one character, and tell whether it was there.
    static bool removeCharAtTheEnd(std::string& text, char c);
    static bool removeCharAtTheFirst(std::string& text, char c);

    static bool hasPrefixString(const std::string& text, const std::string& prefix);
    static bool hasPrefixString_ignoreCase(std::string text, std::string prefix);
};
