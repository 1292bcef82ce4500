#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/draw/Texture.h"

// Takes screenshots of the window and keeps the latest one, for sharing.
class CaptureTools {
public:
    using Callback = std::function<void(Image* image)>;
    // Draws and captures the next frame; the callback runs one step later. Ignored while an earlier call is pending.
    static void captureScreen(const Callback& callback);
    // Captures the last drawn frame. The callback gets null at once if another capture is pending.
    static void onCaptureScreen(const Callback& callback);

    // The latest screenshot; null if there is none.
    static Image* getCapturedImage();
    static void refreshCapturedImage(std::unique_ptr<Image> image);
};

// Saves a screenshot to a path that ends in ".png" or ".jpg", then calls `callback` with it. False on failure.
bool SaveScreenShot(const std::string& path, const std::function<void(const std::string& path)>& callback);
