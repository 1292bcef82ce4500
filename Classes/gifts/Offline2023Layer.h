#pragma once

#include "gifts/GiftPopUp.h"
#include "gifts/OfflineDataSingleton.h"

// "1小时2分5秒": days, hours, minutes and seconds, as far as there are any.
std::string getDurationText(int seconds);

// Shows what was found, and gives it to the player.
class OfflinePopUp : public GiftPopUp {
protected:
    bool init(const std::string& file, bool quick);
    void initList();
    // Closes when the player has seen what he got.
    void receive();
    bool hasRewards() const { return !rewards.empty(); }
    virtual void setButtonsEnabled(bool on) = 0;

private:
    OfflineRewards rewards;
    bool isQuick = false;
};

// What has waited for the player while he was away.
class Offline2023Layer : public OfflinePopUp {
public:
    static RefPtr<Offline2023Layer> create() { return make<Offline2023Layer>(); }
    bool init() override;

private:
    void bindUI();
    void showTime();
    void quickRecCallBack();
    void setButtonsEnabled(bool on) override;
};

// Some hours' worth at once, for a video.
class Offline2023AdLayer : public OfflinePopUp {
public:
    static RefPtr<Offline2023AdLayer> create() { return make<Offline2023AdLayer>(); }
    bool init() override;

private:
    void adCallBack();
    void setButtonsEnabled(bool on) override;
};
