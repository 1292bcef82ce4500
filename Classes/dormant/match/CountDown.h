#pragma once

class VersusLayer;
namespace ui {
class ListView;
}  // namespace ui

// Sends both players to the match after "three, two, one".
void countDown(VersusLayer& versus);
// Rolls from the first item to this one, and takes the longer the farther it is.
void startRollRank(ui::ListView& list, int item);
