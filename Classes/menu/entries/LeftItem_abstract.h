#pragma once

#include <functional>

#include "ui/base/CsbNode.h"
#include "ui/base/WithTipsDot.h"

// A small button beside the menu's figure. Each class decides whether it is shown and when it has a badge.
class LeftItem_abstract : public CsbNode_autoLoad, public WithTipsDot {
public:
    void initAfterLoadFromCsb() override;

    void setClickedCallback(std::function<void()> callback) { clickedCallback = std::move(callback); }

protected:
    virtual const char* getButtonName() const { return "BgButton"; }
    void btnClicked();
    // Shows the badge while `shouldShowBadge` returns true. It is called now and at each `event`.
    void bindBadge(const char* event, std::function<bool()> shouldShowBadge);

private:
    std::function<void()> clickedCallback;
};

class ShopNode : public LeftItem_abstract {
public:
    static bool shouldShow();
    void initAfterLoadFromCsb() override;

private:
    void showDailyEquipTips();
};

// Leads to the leaderboards.
class SnsNode : public LeftItem_abstract {
public:
    static bool shouldShow();
};

// The lucky wheels, with a badge as long as today's free spin is left.
class LotteryNode : public LeftItem_abstract {
public:
    static bool shouldShow();
    void initAfterLoadFromCsb() override;

private:
    const char* getButtonName() const override { return "LotteryButton"; }
};

// The offline reward.
class OfflineNode : public LeftItem_abstract {
public:
    static bool shouldShow();
    void initAfterLoadFromCsb() override;

private:
    const char* getButtonName() const override { return "Btn"; }
};
