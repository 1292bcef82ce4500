#pragma once

#include "ui/dialogs/PopUpLayer.h"

// A short message that closes by itself and lets touches pass.
class SmallPopUp : public BaseLayer {
public:
    static RefPtr<SmallPopUp> create(popUpType type) { return make<SmallPopUp>(type); }
    static RefPtr<SmallPopUp> create(int messageId, int titleId, float seconds) {
        return make<SmallPopUp>(messageId, titleId, seconds);
    }
    using BaseLayer::init;
    bool init(popUpType type);
    bool init(int messageId, int titleId, float seconds);

    void close();

private:
    bool open(float seconds);
};
