#pragma once

#include "gifts/GiftPopUp.h"

// The starter pack: a racket with an effect of its own, which the player may try in the training.
class NewcomerGiftLayer : public GiftPopUp {
public:
    static RefPtr<NewcomerGiftLayer> create() { return make<NewcomerGiftLayer>(); }
    bool init() override;

private:
    static void tryRacket();
};
