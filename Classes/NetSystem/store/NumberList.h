#pragma once

#include <span>
#include <string>
#include <vector>

// Converts lists of numbers from and to the text that the server stores: ",3,0,9". Empty items are skipped.
std::vector<int> numbersFromText(const std::string& text);
std::string toText(std::span<const int> numbers);
