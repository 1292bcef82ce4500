#pragma once

#include <functional>

#include "ui/base/CsbNode.h"

// The button that opens the settings, here and on the maps of the cups.
class SettingNode : public CsbNode_autoLoad {
public:
    void initAfterLoadFromCsb() override;

    // `community` leads straight to the page of the community.
    using Callback = std::function<void(bool community)>;
    void setClickedCallback(Callback callback) { clickedCallback = std::move(callback); }
    const Callback& getClickedCallback() const { return clickedCallback; }

private:
    void btnClicked();

    Callback clickedCallback;
};
