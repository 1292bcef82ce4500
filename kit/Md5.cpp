#include "kit/Md5.h"

#include <array>
#include <bit>
#include <cmath>
#include <cstdint>

namespace {

using State = std::array<uint32_t, 4>;

uint32_t wordAt(const unsigned char* bytes) {
    return bytes[0] | bytes[1] << 8 | bytes[2] << 16 | uint32_t(bytes[3]) << 24;
}

// One block of 64 bytes, as RFC 1321 has it.
void mix(State& state, const unsigned char* block) {
    static const auto sines = [] {
        std::array<uint32_t, 64> table;
        for (int i = 0; i < 64; ++i) table[i] = uint32_t(std::floor(std::fabs(std::sin(i + 1.0)) * 4294967296.0));
        return table;
    }();
    static constexpr int turns[4][4] = {{7, 12, 17, 22}, {5, 9, 14, 20}, {4, 11, 16, 23}, {6, 10, 15, 21}};

    auto [a, b, c, d] = state;
    for (int i = 0; i < 64; ++i) {
        uint32_t mixed;
        int word;
        switch (i / 16) {
            case 0: mixed = (b & c) | (~b & d), word = i; break;
            case 1: mixed = (d & b) | (~d & c), word = (5 * i + 1) % 16; break;
            case 2: mixed = b ^ c ^ d, word = (3 * i + 5) % 16; break;
            default: mixed = c ^ (b | ~d), word = 7 * i % 16;
        }
        const uint32_t sum = a + mixed + sines[i] + wordAt(block + 4 * word);
        a = d, d = c, c = b;
        b += std::rotl(sum, turns[i / 16][i % 4]);
    }
    state[0] += a, state[1] += b, state[2] += c, state[3] += d;
}

}  // namespace

std::string md5(std::string_view data) {
    // A one bit, zeros up to the last eight bytes of a block, and there the length in bits.
    std::string padded(data);
    padded += '\x80';
    padded.resize((padded.size() + 8 + 63) / 64 * 64);
    for (int i = 0; i < 8; ++i) padded[padded.size() - 8 + i] = char(uint64_t(data.size()) * 8 >> (8 * i));

    State state = {0x67452301, 0xefcdab89, 0x98badcfe, 0x10325476};
    const auto* bytes = reinterpret_cast<const unsigned char*>(padded.data());
    for (size_t at = 0; at < padded.size(); at += 64) mix(state, bytes + at);

    std::string digits;
    for (int i = 0; i < 32; ++i) {
        const int byte = state[i / 8] >> (i / 2 % 4 * 8) & 0xff;
        digits += "0123456789abcdef"[i % 2 ? byte & 15 : byte >> 4];
    }
    return digits;
}
