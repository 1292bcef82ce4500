#pragma once

#include "ui/base/CsbNode.h"

// The skin event in the menu's row of offers, with what can be won and the time that is left. Without a callback, or
// when there is no event, it is hidden.
class GiftSkinNode : public CsbNode_autoLoad {
public:
    void setClickedCallback(std::function<void()> callback) { clickedCallback = std::move(callback); }
    void initAfterLoadFromCsb() override;

private:
    void timeSchedule();

    std::function<void()> clickedCallback;
};
