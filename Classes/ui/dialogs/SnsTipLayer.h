#pragma once

#include <functional>
#include <string>

#include "ui/base/BaseLayer.h"

// A small message box for friends and online matches: one sentence, one button.
class SnsTipLayer : public BaseLayer {
public:
    static RefPtr<SnsTipLayer> create() { return make<SnsTipLayer>(); }
    bool init() override;

    void SetTipStr(int id);
    void setTipsInfo(const std::string& text);
    void setBtnEnable(bool on);

    // Called when the player has pressed the button.
    std::function<void()> closeCallback;
};
