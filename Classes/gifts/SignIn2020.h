#pragma once

#include <vector>

#include "economy/rewards/ResourceItemData.h"
#include "gifts/GiftPopUp.h"

// Seven gifts, one on each day on which the player comes. He can go on once he has taken today's.
class SignIn2020 : public GiftPopUp {
public:
    static RefPtr<SignIn2020> create() { return make<SignIn2020>(); }
    // One waits for the player.
    static bool hasGift();
    bool init() override;
    // Takes today's gift first.
    void keyBackCallBack() override;

private:
    void addDay(int day);
    void receive();

    std::vector<ResourceItemData> gifts;
    int taken = 0;
};
