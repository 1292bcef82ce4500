#pragma once

#include <functional>
#include <string>
#include <vector>

// Downloads pictures into the player's folder. A file is written completely or not at all.
class HttpGetImg {
public:
    // Saves NAME.png.
    static void getHttpImgWithSaveName(const std::string& url, const std::string& name,
                                       std::function<void(bool saved)> callback);
    // Saves another player's picture as avt/NAME.png, and then dispatches the event "head_NAME". Does nothing if the
    // file exists.
    static void getHttpImgWithSaveNameB(const std::string& url, const std::string& name);

    // Passes the bytes of the file, or null on failure. They are valid only during the callback.
    static void getBufferOfHttpImg(const std::string& url, std::function<void(const std::vector<char>* file)> callback);

    // Saves folder + NAME.png. Fails for a name with a path in it: names come from the network.
    static void download(const std::string& url, const std::string& folder, const std::string& name,
                         std::function<void(bool saved)> callback);
};
