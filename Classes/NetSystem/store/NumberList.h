#pragma once

#include <span>
#include <string>
#include <vector>

// Lists of numbers, as the server keeps them: ",3,0,9". What is empty between two commas is no number.
std::vector<int> numbersFromText(const std::string& text);
std::string toText(std::span<const int> numbers);
