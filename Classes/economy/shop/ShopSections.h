#pragma once

#include "engine/tree/Node.h"

// The sections of the shop's list. What can be bought there is in ShopPurchases; after a purchase they look anew what
// the player may still have.
RefPtr<Node> createDayItem();
RefPtr<Node> createChestItem();
RefPtr<Node> createSnsPointItem();
RefPtr<Node> createEnduranceItem();
RefPtr<Node> createGemItem();
RefPtr<Node> createCoinItem();
