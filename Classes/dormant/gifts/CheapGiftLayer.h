#pragma once

#include "gifts/Gift2021Layer.h"

// A pack for coins, for a video, or for free. The game offers none at present.
class CheapGiftLayer : public Gift2021Layer {
public:
    enum Payment { ByCoin, ByAd, Free };
    static RefPtr<CheapGiftLayer> create(Payment payment, std::vector<ResourceItemData> goods, int coins = 0) {
        return make<CheapGiftLayer>(payment, std::move(goods), coins);
    }
    bool init(Payment payment, std::vector<ResourceItemData> goods, int coins);

private:
    void payByCoin();
    void payByAd();
};
