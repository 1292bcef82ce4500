#pragma once

#include <string>

// Standard Base64 with padding, without line breaks.
std::string base64_encode(const unsigned char* bytes, unsigned int length);
// Decodes up to the first character outside the alphabet.
std::string base64_decode(const std::string& text);
