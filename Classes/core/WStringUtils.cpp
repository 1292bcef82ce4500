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

void WStringUtils::toLowerCase(std::string& text) {
    for (char& c : text) {
        if (c >= 'A' && c <= 'Z') c = char(c - 'A' + 'a');
    }
}

bool WStringUtils::removeCharAtTheEnd(std::string& text, char c) {
    const bool found = text.ends_with(c);
    if (found) text.pop_back();
    return found;
}

bool WStringUtils::removeCharAtTheFirst(std::string& text, char c) {
    const bool found = text.starts_with(c);
    if (found) text.erase(0, 1);
    return found;
}

bool WStringUtils::hasPrefixString(const std::string& text, const std::string& prefix) {
    return text.starts_with(prefix);
}

bool WStringUtils::hasPrefixString_ignoreCase(std::string text, std::string prefix) {
    toUpperCase(text);
    toUpperCase(prefix);
    return hasPrefixString(text, prefix);
}
