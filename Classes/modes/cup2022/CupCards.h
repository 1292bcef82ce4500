#pragma once

#include "core/tables/Records.h"
#include "engine/tree/Node.h"

// The cards of the chapter list.
namespace cupCards {

// True for a chapter that isn't released yet.
bool isToCome(const cfg::Cup2022Item& chapter);
// True if the player has enough trophies to enter.
bool isOpen(const cfg::Cup2022Item& chapter);

RefPtr<Node> make(const cfg::Cup2022Item& chapter);

}  // namespace cupCards
