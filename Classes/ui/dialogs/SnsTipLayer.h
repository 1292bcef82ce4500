#pragma once

#include <functional>
#include <string>

#include "ui/base/BaseLayer.h"

// The small message box of everything between players: one sentence, one button.
class SnsTipLayer : public BaseLayer {
public:
    static RefPtr<SnsTipLayer> create() { return make<SnsTipLayer>(); }
    bool init() override;

    void SetTipStr(int id);
    void setTipsInfo(const std::string& text);
    void setBtnEnable(bool on);

    // The player has pressed the button.
    std::function<void()> closeCallback;
};
