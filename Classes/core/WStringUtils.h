#pragma once

#include <string>

class WStringUtils {
public:
    // Latin letters only.
    static void toUpperCase(std::string& text);
};
