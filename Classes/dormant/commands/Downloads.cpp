/*
 * Fetches pictures and the level pass text over HTTP and hands each result to a callback, with
 * null or "" for failure. The pass text is cached under its file name, which KeyValueStore
 * remembers: the same name with its file present needs no request, and another name replaces the
 * file.
 */
#include "dormant/commands/Downloads.h"

#include <cstdlib>

#include "NetSystem/connection/HttpGetImg.h"
#include "NetSystem/connection/HttpUtils.h"
#include "engine/net/Http.h"
#include "kit/Files.h"
#include "kit/Json.h"
#include "kit/KeyValueStore.h"

void getHttpTexture(const std::string& url, const std::function<void(const RefPtr<Texture>&)>& callback) {
    HttpGetImg::getBufferOfHttpImg(url, [url, callback](const std::vector<char>* file) {
        if (!file) return callback(nullptr);
        const Pixels pixels = Pixels::decode({reinterpret_cast<const uint8_t*>(file->data()), file->size()}, url);
        callback(pixels ? Texture::create(pixels) : nullptr);
    });
}

std::string getAvatarUrl(const std::string& prefix, int count, int number) {
    // With count 8 and number -11, the absolute value is 11, 11 % 8 is 3 and the file is "4.jpg";
    // without a positive count it is "1.jpg".
    const int64_t index = count > 0 ? std::abs(int64_t(number)) % count : 0;
    return prefix + std::to_string(index + 1) + ".jpg";
}

void getLevelPassConfig(const std::function<void(const std::string&)>& onText) {
    const std::string url = HttpUtils::levelPassUrl;
    constexpr const char* cachedNameKey = "levelpassjsonname";
    // Without a slash, rfind gives npos and npos + 1 wraps to 0, so the whole URL counts as the
    // name.
    const std::string name = url.substr(url.rfind('/') + 1);
    // The URL is untrusted: ".." would be the parent folder.
    if (name.empty() || name.starts_with('.')) return onText("");
    const std::string folder = Files::writableFolder() + "levelpass/",
                      cachedName = KeyValueStore::getText(cachedNameKey);
    if (cachedName == name && Files::exists(folder + name)) return onText(Files::read(folder + name));
    // Done before the download, so if that fails no old text is left to be used, and the next call
    // asks again.
    if (!cachedName.empty()) Files::remove(folder + cachedName);
    HttpRequest::get(url, [=](HttpResponse& response) {
        const std::string text(response.body.begin(), response.body.end());
        // Caches valid JSON only: the login page of a public network would stay cached.
        if (response.code != 200 || !Json::parse(text)) return onText("");
        Files::createFolder(folder);
        // The name is stored only once the file is written; if writing fails, the caller still
        // gets the text.
        if (Files::write(folder + name, text)) KeyValueStore::set(cachedNameKey, name);
        onText(text);
    })->sendQueued();
}
