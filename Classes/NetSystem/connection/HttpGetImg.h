#pragma once

#include <functional>
#include <string>
#include <vector>

// Pictures from the net that are wanted once, as files of the player's folder. A file is there whole or not at all.
class HttpGetImg {
public:
    // As NAME.png.
    static void getHttpImgWithSaveName(const std::string& url, const std::string& name,
                                       std::function<void(bool saved)> callback);
    // A player's face, as avt/NAME.png, unless it is there already. The event "head_NAME" tells that it has come.
    static void getHttpImgWithSaveNameB(const std::string& url, const std::string& name);

    // The file itself, or null when there is no picture; it lasts as long as the callback runs.
    static void getBufferOfHttpImg(const std::string& url, std::function<void(const std::vector<char>* file)> callback);

    // Downloads a picture to a path; names come from the net and must not lead elsewhere.
    static void download(const std::string& url, const std::string& folder, const std::string& name,
                         std::function<void(bool saved)> callback);
};
