#pragma once

#include <functional>

namespace ui {
class Button;
}

// Buying. Payment and goods go out as one message, and `bought` runs once the server has confirmed it. Who can't afford
// it is told so; what is sold out does nothing. No screen is needed for it: who has watched a video to its end gets
// what it was for.
class ShopPurchases {
public:
    using Done = std::function<void()>;

    // On as long as there is a video.
    static void enableVideoButton(ui::Button& button, bool on);
    static void buyDayOffer(int offer, const Done& bought);
    // The first one of each kind is cheaper.
    static void buyChest(int chest, const Done& bought);
    // Leaves the cheaper one for later.
    static void buyChestAtFullPrice(int chest, const Done& bought = nullptr);
    static void buyEnergy(int pack, const Done& bought = nullptr);
    // The pack without a price.
    static void watchForEnergy(const Done& bought);
    static void buyCoin(int pack, const Done& bought = nullptr);
    static void buyForPkScore(int good, const Done& bought);
};
