#pragma once

#include <string>

class WStringUtils {
public:
    // Only changes the letters a to z.
    static void toUpperCase(std::string& text);
};
