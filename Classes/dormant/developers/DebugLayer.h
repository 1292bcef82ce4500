#pragma once

#include "ui/base/BaseLayer.h"

struct Equip_abstract;

// Debug menu: adds coins, diamonds and chests, and settles league matches without playing. Not reachable in the game.
class DebugLayer : public BaseLayer {
public:
    static RefPtr<DebugLayer> create() { return make<DebugLayer>(); }
    bool init() override;

    // Starts a cup match, always against the same opponent.
    static void storyModeCallBack();
    // Grants a hundred pieces.
    static void testAddPiece(const Equip_abstract* equip);

private:
    // The number in the field of this name.
    int getTextNum(const char* field) const;
    void addChest();
    // Settles a league match that wasn't played, and shows its result.
    void gameCallBack(bool win);
};
