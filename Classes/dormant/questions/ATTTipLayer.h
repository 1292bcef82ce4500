#pragma once

#include <functional>

#include "ui/base/BaseLayer.h"

// Explains why the game asks for permission to track, before the phone itself asks.
class ATTTipLayer : public BaseLayer {
public:
    static RefPtr<ATTTipLayer> create() { return make<ATTTipLayer>(); }
    // In one line or in two; `done` runs when the tip closes.
    void Show(bool second, std::function<void()> done);
    void keyBackCallBack() override { closeBtnCallBack(); }

private:
    void bindUI();
    void closeBtnCallBack();
    void goAttBtnCallBack();

    std::function<void()> onClosed;
};
