#pragma once

#include <string>

// Bytes as letters, digits, "+" and "/", without line breaks.
std::string base64_encode(const unsigned char* bytes, unsigned int length);
// Reads up to the first character of another kind.
std::string base64_decode(const std::string& text);
