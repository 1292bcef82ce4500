#pragma once

#include <functional>
#include <map>
#include <string>

// Disk cache for the pictures of players.
class HttpGetImgMgr {
public:
    static HttpGetImgMgr* getInstance();

    using Callback = std::function<void(const std::string& path)>;
    // Calls back at once if the picture is cached. Of several callbacks that wait for one name, only the last one runs.
    // If the download fails, none runs, and it isn't retried until the game restarts.
    void downloadImageWithUrl(const std::string& url, const std::string& saveName, Callback callback);

    static std::string getHttpImgesDirectory();
    static std::string getHttpImageFilePath(const std::string& fileName) { return getHttpImgesDirectory() + fileName; }

private:
    std::map<std::string, Callback> pending;  // by name
};
