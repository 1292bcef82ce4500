/*
 * Capitalises text in place; multi-byte UTF-8 characters keep their bytes.
 */
#include "core/WStringUtils.h"

void WStringUtils::toUpperCase(std::string& text) {
    for (char& c : text) {
        if (c >= 'a' && c <= 'z') c = char(c - 'a' + 'A');
    }
}
