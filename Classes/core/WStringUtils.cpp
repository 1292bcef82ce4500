#include "core/WStringUtils.h"

std::vector<std::string> WStringUtils::split(const std::string& text, char separator) {
    std::vector<std::string> pieces;
    size_t start = 0;
    while ((start = text.find_first_not_of(separator, start)) != std::string::npos) {
        const size_t end = std::min(text.find(separator, start), text.size());
        pieces.push_back(text.substr(start, end - start));
        start = end;
    }
    return pieces;
}

void WStringUtils::toUpperCase(std::string& text) {
    for (char& c : text) {
        if (c >= 'a' && c <= 'z') c = char(c - 'a' + 'A');
    }
}
