#pragma once

#include <vector>

#include "economy/rewards/ResourceItemData.h"
#include "gifts/GiftPopUp.h"

// The daily sign-in: seven gifts, one per day with a visit. The pop-up can't be closed before today's gift is taken.
class SignIn2020 : public GiftPopUp {
public:
    static RefPtr<SignIn2020> create() { return make<SignIn2020>(); }
    // False once today's gift has been taken, and after the last gift.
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
