/*
 * Converts between bytes and Base64 text. Both directions share one alphabet: encoding indexes it
 * with six-bit values, and decoding searches it to get those values back.
 */
#include "dormant/helpers/Base64.h"

#include <cstdint>
#include <string_view>

namespace {

constexpr std::string_view alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

}  // namespace

std::string base64_encode(const unsigned char* bytes, unsigned int length) {
    std::string text;
    for (unsigned int i = 0; i < length; i += 3) {
        const unsigned int left = length - i;
        // Missing bytes count as zero bits. The single byte 0x4D gives the group 0x4D0000, so the
        // values 19 and 16, and the text "TQ==".
        const uint32_t group = bytes[i] << 16 | (left > 1 ? bytes[i + 1] << 8 : 0) | (left > 2 ? bytes[i + 2] : 0);
        text += alphabet[group >> 18];
        text += alphabet[group >> 12 & 63];
        text += left > 1 ? alphabet[group >> 6 & 63] : '=';
        text += left > 2 ? alphabet[group & 63] : '=';
    }
    return text;
}

std::string base64_decode(const std::string& text) {
    std::string bytes;
    uint32_t read = 0;
    int bits = 0;  // number of bits in `read` that aren't output yet
    for (const char c : text) {
        const size_t value = alphabet.find(c);
        // The padding "=" isn't in the alphabet either, so it ends the loop, and leftover bits are
        // dropped.
        if (value == std::string_view::npos) break;
        read = read << 6 | uint32_t(value);
        bits += 6;
        if (bits < 8) continue;
        bits -= 8;
        bytes += char(read >> bits);
    }
    return bytes;
}
