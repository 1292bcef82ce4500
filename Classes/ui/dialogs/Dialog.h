#pragma once

#include <functional>
#include <string>

#include "ui/base/BaseLayer.h"

// Base class of dialogs: opens with a sound, blocks touches and the back key behind it, reports one answer and closes.
// A subclass only adds its scene file and texts.
class Dialog : public BaseLayer {
public:
    static constexpr ZOrder zOrder = ZOrder::Dialogs;

    // Called with the number of the answer, before the dialog closes.
    void setButtonClickCallBackFunc(std::function<void(int answer)> callback) { clickCallback = std::move(callback); }

protected:
    using BaseLayer::init;
    // The close button, and with it the back key, answers 0.
    bool init(const std::string& sceneFile);
    void bind(const std::string& button, int number);
    void answer(int number);

private:
    std::function<void(int answer)> clickCallback;
};
