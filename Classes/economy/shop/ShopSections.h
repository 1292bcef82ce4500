#pragma once

#include "engine/tree/Node.h"

// The sections of the shop's list. They buy through ShopPurchases.
RefPtr<Node> createDayItem();
RefPtr<Node> createChestItem();
RefPtr<Node> createSnsPointItem();
RefPtr<Node> createEnduranceItem();
RefPtr<Node> createGemItem();
RefPtr<Node> createCoinItem();
