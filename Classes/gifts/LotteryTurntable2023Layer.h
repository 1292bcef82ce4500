#pragma once

#include "economy/rewards/ResourceItemData.h"
#include "gifts/GiftPopUp.h"
#include "gifts/LotteryTurntable2023DataSingleton.h"

// A wheel of prizes: its cells turn, and a fixed frame at the top marks the one that is won.
class TurntableWheel {
public:
    using Prizes = LotteryTurntable2023DataSingleton::Prizes;

    void show(Node* page, const Prizes& prizes);
    const Prizes& getPrizes() const { return prizes; }
    // Stops with this slot in the frame, which then blinks.
    void turn(int slot, std::function<void()> done) const;

    // Rotation in degrees: four full turns, less the angle between the top and the slot.
    static float getAngle(int slot, int slots) { return 4 * 360 - 360.0f / float(slots) * float(slot); }

private:
    Node* page = nullptr;
    Prizes prizes;
};

// The two lucky wheels: one with rackets, for diamonds, and one with other prizes, once a day for free, then for
// videos.
class LotteryTurntable2023Layer : public GiftPopUp {
public:
    static RefPtr<LotteryTurntable2023Layer> create() { return make<LotteryTurntable2023Layer>(); }
    bool init() override;

private:
    void setBtnsClick();
    void setLuckyPage();
    void setPoolPage();
    void openPool();
    void refreshPool();
    void showTime();

    void buySpins(int count, int price);
    void watchVideo();
    void spinPool(bool video);
    // The server confirms payment and prizes before the wheel turns, so nothing is lost if the player leaves meanwhile.
    void spin(const TurntableWheel& wheel, std::vector<int> slots, const std::function<void()>& pay);
    void turn(const TurntableWheel& wheel, std::vector<int> slots, const std::vector<ResourceItemData>& won);
    void setTurning(bool on);

    TurntableWheel rackets, prizes;
    int pool = 1;
};
