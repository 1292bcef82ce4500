#pragma once

#include <functional>
#include <map>
#include <string>

// Disk cache for the pictures of players.
class HttpGetImgMgr {
public:
    static HttpGetImgMgr* getInstance();

    // Calls back at once if the picture is cached. Of several callbacks that wait for one name, only the last one runs.
    // A failed download isn't retried before the next start, and no callback runs for it.
    using Callback = std::function<void(const std::string& path)>;
    void downloadImageWithUrl(const std::string& url, const std::string& saveName, Callback callback);

    static std::string getHttpImgesDirectory();
    static std::string getHttpImageFilePath(const std::string& fileName) { return getHttpImgesDirectory() + fileName; }

private:
    std::map<std::string, Callback> pending;  // by name
};
