#pragma once

#include <functional>

#include "ui/base/CsbNode.h"
#include "ui/base/FlyingObjectTargetContainer_abstract.h"

// A counter in the menu's top bar, such as the player's coins. Its plus opens the shop once that is unlocked.
class UserTreasureNode : public CsbNode_abstract {
public:
    virtual void initAfterLoadFromCsb();
    virtual void refreshUI();
    virtual bool isOpenedForBought() const;

    void setClickedCallback(std::function<void()> callback) { clickedCallback = std::move(callback); }

protected:
    virtual int getAmount() const = 0;
    void btnClicked();

private:
    std::function<void()> clickedCallback;
};

// A counter that runs up while icons of a reward fly into it.
class FlyingTreasureNode : public UserTreasureNode, public FlyingObjectTargetContainer_abstract {
public:
    void initAfterLoadFromCsb() override;

protected:
    void flyObject_init() override;
    int getRealCurrentCount() override { return getAmount(); }
    void startScheduler() override;
    void stopScheduler() override;
};

class CoinsNode : public FlyingTreasureNode {
    int getAmount() const override;
};

class DiamondsNode : public FlyingTreasureNode {
    int getAmount() const override;
};

class EnergyDrinkNode : public UserTreasureNode {
    int getAmount() const override;
};

class SnsScoreNode : public UserTreasureNode {
    int getAmount() const override;
};
