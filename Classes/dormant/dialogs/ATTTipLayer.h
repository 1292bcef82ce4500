#pragma once

#include <functional>

#include "ui/base/BaseLayer.h"

// Explains why the game asks for permission to track, before the system's own dialog.
class ATTTipLayer : public BaseLayer {
public:
    static RefPtr<ATTTipLayer> create() { return make<ATTTipLayer>(); }
    // `second` selects the second version of the text. `done` runs when the tip closes.
    void Show(bool second, std::function<void()> done);
    void keyBackCallBack() override { closeBtnCallBack(); }

private:
    void bindUI();
    void closeBtnCallBack();
    void goAttBtnCallBack();

    std::function<void()> onClosed;
};
