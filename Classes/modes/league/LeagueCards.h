#pragma once

#include "engine/tree/Node.h"

// The cards of the league screen.
namespace leagueCards {

RefPtr<Node> makeLocked(int league);
RefPtr<Node> makeOpen(int league);
// The card with the unlock animation.
RefPtr<Node> makeUnlocking(int league);

// 5000 stays, 10000 is "10K", 1000000 is "1M".
std::string getFee(int coins);
std::string getPrize(int fee);

}  // namespace leagueCards
