#pragma once

#include "engine/tree/Node.h"

// The cards of the league screen.
namespace leagueCards {

RefPtr<Node> makeLocked(int league);
RefPtr<Node> makeOpen(int league);
// The card with the unlock animation.
RefPtr<Node> makeUnlocking(int league);

}  // namespace leagueCards
