/*
 * Captures the window in two steps: paint and read the pixels, then hand the image over in a later
 * task. Two flags keep requests from overlapping.
 */
#include "dormant/CaptureTools.h"

#include <utility>

#include "engine/loop/Scheduler.h"
#include "engine/loop/Window.h"

namespace {

std::shared_ptr<Image> kept;
bool isAskedFor = false, isHandedOver = true;

}  // namespace

void CaptureTools::captureScreen(const Callback& callback) {
    // Later requests are dropped without calling their callback.
    if (std::exchange(isAskedFor, true)) return;
    Scheduler::In().performOnMainThread([callback] {
        isAskedFor = false;
        if (Window::In()) Window::In()->paint();
        onCaptureScreen(callback);
    });
}

void CaptureTools::onCaptureScreen(const Callback& callback) {
    // Without a window the flag stays untouched, so later captures still work.
    if (!Window::In() || !std::exchange(isHandedOver, false)) {
        if (callback) callback(nullptr);
        return;
    }
    const Size frame = Window::In()->getFrameSize();
    kept = std::make_shared<Image>(Image::ofScreen(0, 0, int(frame.width), int(frame.height)));
    // The task shares ownership, so the image outlives a replacement of the kept one.
    Scheduler::In().performOnMainThread([callback, image = kept] {
        if (callback) callback(image.get());
        // Set last: onCaptureScreen() called from inside the callback still gets null.
        isHandedOver = true;
    });
}

Image* CaptureTools::getCapturedImage() { return kept.get(); }

void CaptureTools::refreshCapturedImage(std::unique_ptr<Image> image) { kept = std::move(image); }
