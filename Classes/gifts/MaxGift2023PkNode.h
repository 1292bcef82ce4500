#pragma once

#include <memory>

#include "core/tables/Records.h"

class Node;

// A suit and its racket, to be tried in three matches, with a reward for each: a page of the skin event.
class MaxGift2023PkNode {
public:
    void setNode(Node* newPage) { page = newPage; }
    // Shows this row of the table.
    void SetConfig(int id);
    // Gets the next match ready.
    void startMatch() const;

private:
    void updateLevel();
    void updateItem(int slot, int level);
    void receive(int slot);
    void setSkin();

    Node* page = nullptr;
    std::shared_ptr<cfg::MaxGift2023Config> event;
};
