#pragma once

#include <functional>
#include <string>

#include "ui/base/BaseLayer.h"

// What all dialogs have in common: they open with a sound, keep touches and keys from what lies behind, answer once and
// close. One more of them is only its scene file and what it says.
class Dialog : public BaseLayer {
public:
    static constexpr Height height = Height::Dialogs;

    // Gets the number of the answer; the dialog closes after the call.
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
