#pragma once

#include "ui/base/BaseLayer.h"

// Congratulates on a passed chapter of the cup: its flag, and the skill that it gives.
class Cup2022PassLayer : public BaseLayer {
public:
    static RefPtr<Cup2022PassLayer> create(int itemId) { return make<Cup2022PassLayer>(itemId); }
    using BaseLayer::init;
    bool init(int itemId);

    // The open one, or null.
    static inline WeakPtr<Cup2022PassLayer> Inst;
};
