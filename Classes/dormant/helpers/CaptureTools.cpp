#include "dormant/helpers/CaptureTools.h"

#include <utility>

#include "engine/loop/Director.h"
#include "engine/loop/Window.h"
#include "engine/tree/Scheduler.h"
#include "kit/Log.h"

namespace {

std::shared_ptr<Image> kept;
bool isAskedFor = false, isHandedOver = true;

}  // namespace

void CaptureTools::captureScreen(const Callback& callback) {
    if (std::exchange(isAskedFor, true)) return;
    Scheduler::In().performOnMainThread([callback] {
        isAskedFor = false;
        if (Window::In()) Window::In()->paint();
        onCaptureScreen(callback);
    });
}

void CaptureTools::onCaptureScreen(const Callback& callback) {
    if (!Window::In() || !std::exchange(isHandedOver, false)) {
        if (callback) callback(nullptr);
        return;
    }
    const Size frame = Window::In()->getFrameSize();
    kept = std::make_shared<Image>(Image::ofScreen(0, 0, int(frame.width), int(frame.height)));
    Scheduler::In().performOnMainThread([callback, image = kept] {
        if (callback) callback(image.get());
        isHandedOver = true;
    });
}

Image* CaptureTools::getCapturedImage() { return kept.get(); }

void CaptureTools::refreshCapturedImage(std::unique_ptr<Image> image) { kept = std::move(image); }

bool SaveScreenShot(const std::string& path, const std::function<void(const std::string& path)>& callback) {
    const bool isPng = path.ends_with(".png");
    if (!isPng && !path.ends_with(".jpg")) {
        Log::info("%s: pictures can only be saved as JPG or PNG", path.c_str());
        return false;
    }
    if (!Window::In() || !Director::In().getRunningScene()) return false;
    const Pixels seen = Window::In()->capture();
    if (!(isPng ? seen.savePng(path) : seen.saveJpg(path))) return false;
    if (callback) callback(path);
    return true;
}
