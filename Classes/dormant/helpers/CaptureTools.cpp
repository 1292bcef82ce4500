/*
 * Reads the drawn frame back as an image, or writes it to a file. A request passes through two
 * main-thread tasks: captureScreen() draws in the first, and onCaptureScreen() reads the pixels
 * and delivers them in the second. One flag for each stage keeps a second request or delivery from
 * overlapping. SaveScreenShot() works at once and uses neither the flags nor `latest`.
 */
#include "dormant/helpers/CaptureTools.h"

#include <utility>

#include "engine/loop/Director.h"
#include "engine/loop/Window.h"
#include "engine/tree/Scheduler.h"
#include "kit/Log.h"

namespace {

std::shared_ptr<Image> latest;
bool isFrameRequested = false, isDelivering = false;

}  // namespace

void CaptureTools::captureScreen(const Callback& callback) {
    if (std::exchange(isFrameRequested, true)) return;
    Scheduler::In().performOnMainThread([callback] {
        // Reset before drawing, so that a request made while drawing or by the callback is queued
        // again.
        isFrameRequested = false;
        if (Window::In()) Window::In()->drawWithoutPresenting();
        onCaptureScreen(callback);
    });
}

void CaptureTools::onCaptureScreen(const Callback& callback) {
    // Without a window, the flag isn't touched, so this failure doesn't block later captures.
    if (!Window::In() || std::exchange(isDelivering, true)) {
        if (callback) callback(nullptr);
        return;
    }
    const Size frame = Window::In()->getFrameSize();
    latest = std::make_shared<Image>(Image::readFramebuffer(0, 0, int(frame.width), int(frame.height)));
    // The task shares ownership of the image, so it outlives a refreshCapturedImage() before
    // delivery.
    Scheduler::In().performOnMainThread([callback, image = latest] {
        if (callback) callback(image.get());
        isDelivering = false;
    });
}

Image* CaptureTools::getCapturedImage() { return latest.get(); }

void CaptureTools::refreshCapturedImage(std::unique_ptr<Image> image) { latest = std::move(image); }

bool SaveScreenShot(const std::string& path, const std::function<void(const std::string& path)>& callback) {
    const bool isPng = path.ends_with(".png");
    if (!isPng && !path.ends_with(".jpg")) {
        Log::info("%s: pictures can only be saved as JPG or PNG", path.c_str());
        return false;
    }
    if (!Window::In() || !Director::In().getRunningScene()) return false;
    const Pixels pixels = Window::In()->capture();
    if (!(isPng ? pixels.savePng(path) : pixels.saveJpg(path))) return false;
    if (callback) callback(path);
    return true;
}
