#pragma once

#include <functional>

namespace ui {
class Button;
}

// Purchases in the shop. Payment and goods are one batch; `onBought` runs once the server has confirmed it. If the
// player can't afford it, a tip says so; a sold-out offer does nothing. No screen is needed: a video watched to its end
// is rewarded even after the shop has closed.
class ShopPurchases {
public:
    using Done = std::function<void()>;

    // Enabled only while a video is available.
    static void enableVideoButton(ui::Button& button, bool on);
    static void buyDayOffer(int offer, const Done& onBought);
    // The first one of each kind has a discount.
    static void buyChest(int chest, const Done& onBought);
    // Keeps the discount for later.
    static void buyChestAtFullPrice(int chest, const Done& onBought = nullptr);
    static void buyEnergy(int pack, const Done& onBought = nullptr);
    // The pack that costs a video.
    static void watchForEnergy(const Done& onBought);
    static void buyCoin(int pack, const Done& onBought = nullptr);
    static void buyForPkScore(int good, const Done& onBought);
};
