#pragma once

#include <functional>

#include "ui/base/CsbNode.h"
#include "ui/base/FlyingObjectTargetContainer_abstract.h"

// A counter in the menu's top bar: what the player owns of something, with a plus that leads to the shop once he may
// buy there.
class UserTreasureNode : public CsbNode_abstract {
public:
    // After whoever owns the menu has said what a tap does.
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

// A counter into which icons fly, while its number runs up.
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
