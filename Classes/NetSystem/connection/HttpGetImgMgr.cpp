/*
 * Looks for the picture on disk first and otherwise downloads it, at most once per name: a further
 * request for the same name only replaces the callback that waits.
 */
#include "NetSystem/connection/HttpGetImgMgr.h"

#include <utility>

#include "NetSystem/connection/HttpGetImg.h"
#include "kit/Files.h"

HttpGetImgMgr* HttpGetImgMgr::getInstance() {
    static HttpGetImgMgr instance;
    return &instance;
}

void HttpGetImgMgr::downloadImageWithUrl(const std::string& url, const std::string& saveName, Callback callback) {
    const std::string path = getHttpImageFilePath(saveName + ".png");
    if (Files::exists(path)) return callback(path);
    const bool isFirst = pending.insert_or_assign(saveName, std::move(callback)).second;
    if (!isFirst) return;
    HttpGetImg::download(url, getHttpImgesDirectory(), saveName, [this, saveName, path](bool saved) {
        // The name stays in the map with an empty callback. A later request therefore finds it and
        // starts no second download.
        const Callback waiting = std::exchange(pending[saveName], nullptr);
        if (saved && waiting) waiting(path);
    });
}

std::string HttpGetImgMgr::getHttpImgesDirectory() { return Files::writableFolder() + "CvHttpImages/"; }
