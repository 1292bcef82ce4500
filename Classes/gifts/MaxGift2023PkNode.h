#pragma once

#include "progress/events/ActivityConfigDataSingleton.h"

class Node;

// Shows a skin event: the suit, its matches and their rewards.
class MaxGift2023PkNode {
public:
    void setNode(Node* newPage) { page = newPage; }
    void SetConfig(const SkinEvent& newEvent);
    void startMatch() const;

private:
    void updateLevel();
    void updateItem(int slot, int level);
    void receive(int slot);
    void setSkin();

    Node* page = nullptr;
    SkinEvent event;
};
