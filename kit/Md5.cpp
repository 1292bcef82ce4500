/*
 * Hashes the bytes with OpenSSL and spells the 16-byte digest as 32 lowercase hex digits, high
 * half of each byte first.
 */
#include "kit/Md5.h"

#include <openssl/evp.h>

#include <array>

std::string md5(std::string_view data) {
    std::array<unsigned char, 16> digest;
    EVP_Digest(data.data(), data.size(), digest.data(), nullptr, EVP_md5(), nullptr);
    std::string digits;
    for (const unsigned char byte : digest) {
        for (const int digit : {byte >> 4, byte & 15}) digits += "0123456789abcdef"[digit];
    }
    return digits;
}
