/*
 * Decodes a downloaded picture into a texture, with null for a failed download or decode, and maps
 * numbers to avatar addresses.
 */
#include "dormant/account/NetPictures.h"

#include <cstdlib>

#include "NetSystem/connection/HttpGetImg.h"

void getHttpTexture(const std::string& url, const std::function<void(const RefPtr<Texture>&)>& callback) {
    HttpGetImg::getBufferOfHttpImg(url, [url, callback](const std::vector<char>* file) {
        if (!file) return callback(nullptr);
        const Pixels pixels = Pixels::decode({reinterpret_cast<const uint8_t*>(file->data()), file->size()}, url);
        callback(pixels ? Texture::create(pixels) : nullptr);
    });
}

std::string getAvatarUrl(const std::string& prefix, int count, int number) {
    // Widening first keeps abs defined for the smallest int; number -23 of 10 gives place 3, so
    // "4.jpg".
    const int64_t place = count > 0 ? std::abs(int64_t(number)) % count : 0;
    return prefix + std::to_string(place + 1) + ".jpg";
}
