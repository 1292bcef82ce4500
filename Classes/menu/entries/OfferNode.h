#pragma once

#include "ui/base/CsbNode.h"

// A button in the menu's row of offers, over a turning light, with a countdown.
class OfferNode : public CsbNode_autoLoad {
public:
    void initAfterLoadFromCsb() override;

protected:
    virtual int getLeftTimeInSeconds() const = 0;
    virtual void onTimeOver() = 0;
    virtual void btnClicked() = 0;

private:
    void countDown();
};

// The pack of the league that was unlocked last. Removed when its time is up.
class PkgNode : public OfferNode {
public:
    static bool shouldShow();

private:
    int getLeftTimeInSeconds() const override;
    void onTimeOver() override;
    void btnClicked() override;
};

// The starter pack, which stays when its countdown of one day is over.
class StarterPkgNode : public OfferNode {
public:
    static bool shouldShow();
    void initAfterLoadFromCsb() override;

private:
    int getLeftTimeInSeconds() const override;
    void onTimeOver() override;
    void btnClicked() override;
};
