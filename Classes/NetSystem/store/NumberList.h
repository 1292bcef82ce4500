#pragma once

#include <span>
#include <string>
#include <vector>

// Lists of numbers as the server stores them: ",3,0,9".

// Skips empty items.
std::vector<int> numbersFromText(const std::string& text);
std::string toText(std::span<const int> numbers);
