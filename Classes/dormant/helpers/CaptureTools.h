#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/draw/Texture.h"

// Takes a picture of the whole window, to be shared, say, and keeps it until the next one.
class CaptureTools {
public:
    using Callback = std::function<void(Image* image)>;
    // Of what the player sees after this step; the callback gets it one step later. Does nothing while an earlier call
    // still waits for its picture.
    static void captureScreen(const Callback& callback);
    // Reads what has been drawn. The callback gets null at once while another one waits for its picture.
    static void onCaptureScreen(const Callback& callback);

    // Null without one.
    static Image* getCapturedImage();
    static void refreshCapturedImage(std::unique_ptr<Image> image);
};

// Saves what the player sees as a file, and tells its path when it is there. The path ends in ".png" or ".jpg"; false
// for any other, and when nothing is shown.
bool SaveScreenShot(const std::string& path, const std::function<void(const std::string& path)>& callback);
