#pragma once

#include "ui/base/BaseNode.h"

class LoadEffect;
class Sprite;
namespace ui {
class Text;
}

// A tile with one reward of a match.
class MatchRewardNode : public BaseNode {
public:
    static RefPtr<MatchRewardNode> create() { return make<MatchRewardNode>(); }
    bool init() override;
    void update(float seconds) override;

    // ---- What it is, and how much of it
    void setTypeToRank(int trophies);  // which can also be lost
    void setTypeToStar(int stars);
    void setTypeToGold(int coins);
    void setTypeToDiamond(int diamonds);
    void setTypeToChest(int id);

    // ---- The player gets it once more
    void showDouble();
    // With so many pieces of equipment besides.
    void showDoubleEquip(int pieces, const std::string& picture);

    // The tile has no room for these two: they stand beside it.
    void setProgressWidgets(ui::Text* text, Sprite* bar);
    // Counts up to the new number of pieces. `max` is what the next level needs, 0 on the last one.
    void setPorgressTo(int from, int to, int max);

private:
    void show(const char* kind, const char* textName, int newAmount, const std::string& text);
    void showProgress();

    WeakPtr<ui::Text> number;  // of the reward that shows; a chest has none
    int amount = 0;
    RefPtr<LoadEffect> equipEffect;

    WeakPtr<ui::Text> progressText;
    WeakPtr<Sprite> progressBar;
    int shown = 0, target = 0, needed = 0;
};
