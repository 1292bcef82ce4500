#pragma once

#include <string>
#include <vector>

class WStringUtils {
public:
    // The pieces between the separators, without the empty ones.
    static std::vector<std::string> split(const std::string& text, char separator);
    // Latin letters only.
    static void toUpperCase(std::string& text);
};
