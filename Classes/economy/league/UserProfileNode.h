#pragma once

#include <functional>

#include "ui/base/CsbNode.h"
#include "ui/base/FlyingObjectTargetContainer_abstract.h"

// Who plays: face, name and league trophies, at the menu's upper left. New trophies fly here.
class UserProfileNode : public CsbNode_abstract, public FlyingObjectTargetContainer_abstract {
public:
    // After whoever owns the menu has said what a tap does.
    void initAfterLoadFromCsb();

    void setClickedCallback(std::function<void()> callback) { clickedCallback = std::move(callback); }

protected:
    void flyObject_init() override;
    int getRealCurrentCount() override;
    void startScheduler() override;
    void stopScheduler() override;

private:
    void showPlayer();
    void btnClicked();

    std::function<void()> clickedCallback;
};
