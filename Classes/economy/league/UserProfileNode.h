#pragma once

#include <functional>

#include "ui/base/CsbNode.h"
#include "ui/base/FlyingObjectTargetContainer_abstract.h"

// The player's face, name and trophies, in the upper left of the menu. New trophies fly here.
class UserProfileNode : public CsbNode_abstract, public FlyingObjectTargetContainer_abstract {
public:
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
