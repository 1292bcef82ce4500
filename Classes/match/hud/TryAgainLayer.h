#pragma once

#include <functional>

#include "ui/base/BaseLayer.h"

// After a lost match: the player may try the last set once more, stronger than before, for a video or diamonds. He can
// only refuse when he has had some seconds to think about it.
class TryAgainLayer : public BaseLayer {
public:
    using Decided = std::function<void(bool again)>;
    static RefPtr<TryAgainLayer> create(int tries, Decided decided) {
        return make<TryAgainLayer>(tries, std::move(decided));
    }
    using BaseLayer::init;
    bool init(int tries, Decided whoAsks);

private:
    void bindUI();
    void showBonus(const std::string& name, int textId);
    void startCountDown();
    void countDown();
    // While one way to pay is under way, the others are closed.
    void setOffersEnabled(bool on);
    void watchVideoCallBack();
    void watchVideoFinished(bool watched);
    void diamaondRetryCallBack();
    void diamondsPaid(bool succeeded, bool isEnough);
    void decide(bool again);

    Decided decided;
    bool videoAvailable = false;
    int secondsLeft = 5;
    int triesSoFar = 1;
    int diamondPrice = 10;
};
