#pragma once

#include "core/tables/Records.h"
#include "engine/tree/Node.h"

// What the cards of the chapter list say.
namespace cupCards {

// For nobody yet.
bool isToCome(const cfg::Cup2022Item& chapter);
// Whether the player has the cups to enter.
bool isOpen(const cfg::Cup2022Item& chapter);

RefPtr<Node> make(const cfg::Cup2022Item& chapter);

}  // namespace cupCards
