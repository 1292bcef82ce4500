#pragma once

#include <functional>

#include "ui/base/CsbNode.h"
#include "ui/base/WithTipsDot.h"

// A small entry beside the menu's figure. Each decides by itself whether it is there, what its badge says and what a
// tap does.
class LeftItem_abstract : public CsbNode_autoLoad, public WithTipsDot {
public:
    void initAfterLoadFromCsb() override;

    void setClickedCallback(std::function<void()> callback) { clickedCallback = std::move(callback); }

protected:
    virtual const char* getButtonName() const { return "BgButton"; }
    void btnClicked();
    // Its badge shows as long as `hasNews` says so; the event lets it look again.
    void watchNews(const char* event, std::function<bool()> hasNews);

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

// What has waited for the player.
class OfflineNode : public LeftItem_abstract {
public:
    static bool shouldShow();
    void initAfterLoadFromCsb() override;

private:
    const char* getButtonName() const override { return "Btn"; }
};
