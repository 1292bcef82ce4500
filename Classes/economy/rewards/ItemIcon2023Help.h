#pragma once

class Node;
struct ResourceItemData;

// The picture of a reward.
class ItemIcon2023Help {
public:
    // Of one, by its resource id. Behind equipment a second sprite can show its quality.
    static void setIcon(int rid, Node& icon, Node* frame = nullptr);
    // In the room that the scene file's picture takes. Once for each node.
    static void fitIcon(int rid, Node& icon, Node* frame = nullptr);
    // Of as many as there are, which is larger.
    static void setHeap(const ResourceItemData& reward, Node& icon, Node* frame = nullptr);
};
