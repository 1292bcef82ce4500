#pragma once

#include <vector>

#include "economy/rewards/ResourceItemData.h"
#include "gifts/GiftPopUp.h"

// Offers a pack: that of a league, or coins after a lost match.
class Gift2021Layer : public GiftPopUp {
public:
    enum Offer {
        IAPPack,  // can be looked at, but not bought yet
        GoldPack
    };
    static RefPtr<Gift2021Layer> create(Offer offer) { return make<Gift2021Layer>(offer); }
    using GiftPopUp::init;
    bool init(Offer offer);

protected:
    void showItems();
    // Payment and items are one batch.
    void getGoods(const std::string& batchName, const std::function<void()>& pay);

    std::string packName;
    std::vector<ResourceItemData> items;
    int price = 0;

private:
    void setIAPPack();
    void setGoldPack();
    void payByGem();
};
