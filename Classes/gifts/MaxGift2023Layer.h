#pragma once

#include "gifts/GiftPopUp.h"
#include "gifts/MaxGift2023PkNode.h"

// The skin event: two suits to try in matches, and a racket to try in training. The pop-up closes when the event ends.
class MaxGift2023Layer : public GiftPopUp {
public:
    static RefPtr<MaxGift2023Layer> create() { return make<MaxGift2023Layer>(); }
    bool init() override;

    // The open one, or null.
    static inline WeakPtr<MaxGift2023Layer> Inst;
    // "02天03小时04分"; without days on the last day.
    static std::string getTimeString(int seconds);

private:
    void setBtnsClick();
    void timeSchedule();
    static void tryRacket();

    MaxGift2023PkNode suit;
};
