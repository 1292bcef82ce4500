#pragma once

class Node;
struct ResourceItemData;

// Sets the picture of a reward on a node.
class ItemIcon2023Help {
public:
    // The picture of a single item, by resource id. `frame` gets the background for the quality of equipment.
    static void setIcon(int rid, Node& icon, Node* frame = nullptr);
    // The same, scaled to fit the size of the picture in the scene file. Call it once per node.
    static void fitIcon(int rid, Node& icon, Node* frame = nullptr);
    // The picture of a larger amount, if the reward has one.
    static void setHeap(const ResourceItemData& reward, Node& icon, Node* frame = nullptr);
};
