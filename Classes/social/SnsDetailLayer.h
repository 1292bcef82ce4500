#pragma once

#include "NetSystem/NetModels/Friends.h"
#include "ui/base/BaseLayer.h"

// Profile of a friend, with a button to remove him.
class SnsDetailLayer : public BaseLayer {
public:
    static RefPtr<SnsDetailLayer> create(const NetModelSpace::NetGuestInfo& guest) {
        return make<SnsDetailLayer>(guest);
    }
    using BaseLayer::init;
    bool init(const NetModelSpace::NetGuestInfo& guest);
};
