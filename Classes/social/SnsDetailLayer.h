#pragma once

#include "NetSystem/NetModels/Friends.h"
#include "ui/base/BaseLayer.h"

// The card of a friend. The player can part with him here.
class SnsDetailLayer : public BaseLayer {
public:
    static RefPtr<SnsDetailLayer> create(const NetModelSpace::NetGuestInfo& guest) {
        return make<SnsDetailLayer>(guest);
    }
    using BaseLayer::init;
    bool init(const NetModelSpace::NetGuestInfo& guest);
};
