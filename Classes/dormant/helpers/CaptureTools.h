#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/draw/Texture.h"

// Takes screenshots of the window and keeps the latest one, for sharing.
class CaptureTools {
public:
    using Callback = std::function<void(Image* image)>;
    // Draws a frame in the next step, and captures it like onCaptureScreen(). Ignored while an earlier call waits for
    // that step.
    static void captureScreen(const Callback& callback);
    // Captures the last drawn frame, and passes it to the callback one step later. The callback gets null at once if an
    // earlier screenshot hasn't been delivered yet.
    static void onCaptureScreen(const Callback& callback);

    // The latest screenshot; null if there is none.
    static Image* getCapturedImage();
    static void refreshCapturedImage(std::unique_ptr<Image> image);
};

// Saves a screenshot to a path that ends in ".png" or ".jpg", and passes the path to `callback`. False on failure.
bool SaveScreenShot(const std::string& path, const std::function<void(const std::string& path)>& callback);
