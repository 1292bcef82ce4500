#pragma once

#include "ui/base/BaseLayer.h"

struct Equip_abstract;

// For developers: riches, chests and league matches without playing. Nothing in the game leads here.
class DebugLayer : public BaseLayer {
public:
    static RefPtr<DebugLayer> create() { return make<DebugLayer>(); }
    bool init() override;

    // A match of the cup, always against the same opponent.
    static void storyModeCallBack();
    // A hundred pieces at once.
    static void testAddPiece(const Equip_abstract* equip);

private:
    // The number in the field of this name.
    int getTextNum(const char* field) const;
    void addChest();
    // The result of a league match without the match.
    void gameCallBack(bool win);
};
