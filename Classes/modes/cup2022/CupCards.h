#pragma once

#include "core/tables/Records.h"
#include "engine/tree/Node.h"

// The cards of the chapter list.
namespace cupCards {

bool isUnreleased(const cfg::Cup2022Item& chapter);
// Released, and the player has enough trophies to enter.
bool isOpen(const cfg::Cup2022Item& chapter);

RefPtr<Node> make(const cfg::Cup2022Item& chapter);

}  // namespace cupCards
