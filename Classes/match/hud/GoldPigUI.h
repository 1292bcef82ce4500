#pragma once

#include "match/hud/GameUI.h"

namespace ui {
class Text;
}

// The gold pig's run on the screen: the time, faults and coins in place of the score.
class GoldPigUI : public GameUI {
public:
    static RefPtr<GoldPigUI> create(const HudParts& parts) { return make<GoldPigUI>(parts); }
    using GameUI::init;
    bool init(const HudParts& parts) override;

    void setLeftSeconds(int seconds);
    // The marks of all faults so far; 0 wipes them off.
    void setFaultTimes(int faults);
    void setCoinNum(int coins);
    // Glow, stars and faster music.
    void setComboMode(bool on);
    // What a pig has brought. It flies to the counter, which knows of it only then.
    void showGain(int gain, int coins, Vec2 at);
    void showCombo(int combo, Vec2 at);
    // The last seconds, and those before another try.
    void countDown(int number);
    void showEnd(bool timeUp);
    void goOn();

private:
    void markFault(int number, bool on);

    RefPtr<ui::Text> centerText;
    RefPtr<Node> comboStars;  // null without a combo
};
