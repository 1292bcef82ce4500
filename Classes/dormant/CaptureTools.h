#pragma once

#include <functional>
#include <memory>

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
