#pragma once

#include "gifts/GiftPopUp.h"
#include "gifts/OfflineDataSingleton.h"

// "1小时2分5秒": days, hours, minutes and seconds, without those that are 0.
std::string getDurationText(int seconds);

// Base of the pop-ups that show offline rewards and give them to the player.
class OfflinePopUp : public GiftPopUp {
protected:
    bool init(const std::string& file, bool quick);
    void initList();
    // Gives the rewards, and closes after the player has seen them.
    void receive();
    bool hasRewards() const { return !rewards.empty(); }
    virtual void setButtonsEnabled(bool on) = 0;

private:
    OfflineRewards rewards;
    bool isQuick = false;
};

// The rewards for the time that the player was away.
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

// The quick reward: the offline rewards of some hours at once, for watching a video.
class Offline2023AdLayer : public OfflinePopUp {
public:
    static RefPtr<Offline2023AdLayer> create() { return make<Offline2023AdLayer>(); }
    bool init() override;

private:
    void adCallBack();
    void setButtonsEnabled(bool on) override;
};
