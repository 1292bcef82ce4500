/*
 * Holds a file's bytes in one buffer and takes values from its front. The unread bytes lie between
 * reader and writer, and each successful read moves reader forward. Integers and text lengths are
 * stored as varints, floats as raw bytes, so fields must be read in exactly the order they were
 * written.
 */
#include "core/tables/ByteBuf.h"

#include <bit>
#include <cstring>

namespace bright::serialization {

static_assert(std::endian::native == std::endian::little, "the files store floats in little-endian order");

bool ByteBuf::loadFromFile(const std::string& content) {
    reader = writer = 0;
    if (capacity() < int(content.size())) compactOrResize(int(content.size()));
    std::copy(content.begin(), content.end(), bytes.begin());
    writer = int(content.size());
    return true;
}

// Moves the unread bytes to the front, then doubles the size until the extra ones fit: an empty
// buffer that needs 50 bytes grows to 64.
void ByteBuf::compactOrResize(int extra) {
    std::copy(bytes.begin() + reader, bytes.begin() + writer, bytes.begin());
    writer -= reader;
    reader = 0;

    const std::size_t needed = std::size_t(writer) + std::size_t(extra);
    if (needed <= bytes.size()) return;
    std::size_t size = std::max<std::size_t>(2 * bytes.size(), INIT_CAPACITY);
    while (size < needed) size *= 2;
    bytes.resize(size);
}

// For example, 0x81 0x00 has one leading 1 bit, so one byte follows: 0x81 & 0x3F is 1, and 1 << 8
// | 0 gives 256.
bool ByteBuf::readUint(unsigned& value) {
    if (unread() == 0) return false;
    // Varint: the leading 1 bits of the first byte count the bytes that follow; with four, it holds no value bits.
    const unsigned char first = bytes[std::size_t(reader)];
    const int following = std::min(std::countl_one(first), 4);
    // Equality fails too, since the first byte is itself still unread.
    if (unread() <= following) return false;

    value = following == 4 ? 0 : first & (0x7F >> following);
    for (int i = 1; i <= following; ++i) value = value << 8 | bytes[std::size_t(reader + i)];
    reader += 1 + following;
    return true;
}

bool ByteBuf::readString(std::string& text) {
    unsigned length = 0;
    // A length beyond the remaining data fails with the length itself already consumed.
    if (!readUint(length) || length > unsigned(unread())) return false;
    const auto start = bytes.begin() + reader;
    text.assign(start, start + length);
    reader += int(length);
    return true;
}

bool ByteBuf::readField(int& value) {
    unsigned bits = 0;
    if (!readUint(bits)) return false;
    // Negative numbers come as their unsigned bit pattern: 0xFFFFFFFF becomes -1.
    value = int(bits);
    return true;
}

bool ByteBuf::readField(float& value) {
    if (unread() < int(sizeof value)) return false;
    // Copied bytewise because the position need not be aligned for a float.
    std::memcpy(&value, bytes.data() + reader, sizeof value);
    reader += int(sizeof value);
    return true;
}

}  // namespace bright::serialization
