/*
 * Converts between numbers and comma-separated text. toText puts a comma before each number;
 * reading skips the empty piece this creates and clamps values to int.
 */
#include "NetSystem/store/NumberList.h"

#include "core/Helpers.h"
#include "kit/Numbers.h"

std::vector<int> numbersFromText(const std::string& text) {
    std::vector<int> all;
    for (const std::string& piece : split(text, ",")) {
        if (!piece.empty()) all.push_back(numbers::clampTo<int>(numbers::parseInteger(piece)));
    }
    return all;
}

std::string toText(std::span<const int> numbers) {
    std::string text;
    for (const int number : numbers) text += "," + std::to_string(number);
    return text;
}
