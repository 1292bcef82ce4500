#pragma once

#include "match/hud/GameUI.h"

namespace ui {
class Text;
}

// The HUD of the gold pig mode: time, faults and coins instead of the score.
class GoldPigUI : public GameUI {
public:
    static RefPtr<GoldPigUI> create(const HudParts& parts) { return make<GoldPigUI>(parts); }
    using GameUI::init;
    bool init(const HudParts& parts) override;

    void setLeftSeconds(int seconds);
    // Marks the faults so far; 0 clears the marks.
    void setFaultTimes(int faults);
    void setCoinNum(int coins);
    // Glow, stars and faster music.
    void setComboMode(bool on);
    // `gain` flies from `at` to the counter, which then shows `coins`.
    void showGain(int gain, int coins, Vec2 at);
    void showCombo(int combo, Vec2 at);
    // Shows the last seconds of a run, and those before a retry.
    void countDown(int number);
    void showEnd(bool timeUp);
    void resumeRun();

private:
    void markFault(int number, bool on);

    RefPtr<ui::Text> centerText;
    RefPtr<Node> comboStars;  // null without a combo
};
