#pragma once

#include "economy/rewards/ResourceItemData.h"
#include "ui/base/BaseNode.h"

class Sprite;
namespace ui {
class Text;
}

// The card of one reward: its picture and how much of it there is.
class ItemNode : public BaseNode {
public:
    // Null for what has no card: passes and the suit of an event.
    static RefPtr<ItemNode> create(const ResourceItemData& item);
    using BaseNode::init;
    virtual bool init(const ResourceItemData& item);

    // The player gets the same once more.
    virtual void doubleAmount();

protected:
    // Large and red for a moment.
    void showDoubled(const std::string& textName);

    ResourceItemData item;
};

// Pieces of equipment, and how far they bring it to its next level.
class ItemEquipNode : public ItemNode {
public:
    bool init(const ResourceItemData& item) override;
    void doubleAmount() override;
    void update(float seconds) override;

    // Counts up fast at first and one by one at the end.
    static int getNextShown(int shown, int target);
    // How far the pieces reach; 0 are needed on the last level.
    static void showPieces(ui::Text& text, Sprite& bar, int pieces, int needed);

private:
    void setPorgressTo(int newTarget);
    void showProgress();

    int shown = 0, target = 0;
    int needed = 0;
};
