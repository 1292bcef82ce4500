#pragma once

#include "ui/base/CsbNode.h"

// An entry in the menu's row of offers, over a turning light, with the time that is left.
class OfferNode : public CsbNode_autoLoad {
public:
    void initAfterLoadFromCsb() override;

protected:
    virtual int getLeftTimeInSeconds() const = 0;
    virtual void onTimeOver() = 0;
    virtual void btnClicked() = 0;

private:
    void count();
};

// The pack of the league that has opened last. It goes with its time.
class PkgNode : public OfferNode {
public:
    static bool shouldShow();

private:
    int getLeftTimeInSeconds() const override;
    void onTimeOver() override;
    void btnClicked() override;
};

// The starter pack, which stays when its first day is over.
class StarterPkgNode : public OfferNode {
public:
    static bool shouldShow();
    void initAfterLoadFromCsb() override;

private:
    int getLeftTimeInSeconds() const override;
    void onTimeOver() override;
    void btnClicked() override;
};
