#pragma once

#include "ui/base/BaseLayer.h"

// For developers: riches, chests and league matches without playing. Nothing in the game leads here.
class DebugLayer : public BaseLayer {
public:
    static RefPtr<DebugLayer> create() { return make<DebugLayer>(); }
    bool init() override;

private:
    // The number in the field of this name.
    int getTextNum(const char* field) const;
    void addChest();
    // The result of a league match without the match.
    void gameCallBack(bool win);
};
