#pragma once

#include <functional>
#include <map>
#include <string>

// The pictures of other players, each downloaded once and kept on the device from then on.
class HttpGetImgMgr {
public:
    static HttpGetImgMgr* getInstance();

    // Answers at once when the picture is there. Of several who wait for one name only the last is answered. What could
    // not be had is not asked for again before the next start, and nobody who wants it is answered.
    using Callback = std::function<void(const std::string& path)>;
    void downloadImageWithUrl(const std::string& url, const std::string& saveName, Callback callback);

    static std::string getHttpImgesDirectory();
    static std::string getHttpImageFilePath(const std::string& fileName) { return getHttpImgesDirectory() + fileName; }

private:
    std::map<std::string, Callback> asked;  // by name
};
