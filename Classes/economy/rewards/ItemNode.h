#pragma once

#include "economy/rewards/ResourceItemData.h"
#include "ui/base/BaseNode.h"

class Sprite;
namespace ui {
class Text;
}

// The card of a reward: picture and amount.
class ItemNode : public BaseNode {
public:
    // Null for rewards without a card, such as passes.
    static RefPtr<ItemNode> create(const ResourceItemData& item);
    using BaseNode::init;
    virtual bool init(const ResourceItemData& item);

    // Shows twice the amount.
    virtual void doubleAmount();

protected:
    // Shows twice the amount in red, enlarged for a moment.
    void showDoubled(const std::string& textName);

    ResourceItemData item;
};

// The card of equipment pieces, with the progress to the next level.
class ItemEquipNode : public ItemNode {
public:
    bool init(const ResourceItemData& item) override;
    void doubleAmount() override;
    void update(float seconds) override;

    // The next number while counting up: in large steps first, one by one at the end.
    static int getNextShown(int shown, int target);
    // Shows the progress to the next level. `needed` is 0 on the last level.
    static void showPieces(ui::Text& text, Sprite& bar, int pieces, int needed);

private:
    void setPorgressTo(int newTarget);
    void showProgress();

    int shown = 0, target = 0;
    int needed = 0;
};
