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

    // ---- Kind and amount
    void setTypeToRank(int trophies);  // may be negative
    void setTypeToStar(int stars);
    void setTypeToGold(int coins);
    void setTypeToDiamond(int diamonds);
    void setTypeToChest(int id);

    // ---- Doubled rewards
    void showDouble();
    // Also shows this many pieces of equipment.
    void showDoubleEquip(int pieces, const std::string& picture);

    // Text and bar for the progress, which are outside of the tile.
    void setProgressWidgets(ui::Text* text, Sprite* bar);
    // Counts up to the new number of pieces. `max` is the number required for the next level; 0 on the last one.
    void setPorgressTo(int from, int to, int max);

private:
    void show(const char* kind, const char* textName, int newAmount, const std::string& text);
    void showProgress();

    WeakPtr<ui::Text> number;  // null for a chest
    int amount = 0;
    RefPtr<LoadEffect> equipEffect;

    WeakPtr<ui::Text> progressText;
    WeakPtr<Sprite> progressBar;
    int shown = 0, target = 0, needed = 0;
};
