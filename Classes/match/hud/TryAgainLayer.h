#pragma once

#include <functional>

#include "ui/base/BaseLayer.h"

// Offers a retry of the last set after a lost match, with bonuses, for a video or diamonds. The close button appears
// after a countdown.
class TryAgainLayer : public BaseLayer {
public:
    using DecisionCallback = std::function<void(bool again)>;
    static RefPtr<TryAgainLayer> create(int tries, DecisionCallback onDecided) {
        return make<TryAgainLayer>(tries, std::move(onDecided));
    }
    using BaseLayer::init;
    bool init(int tries, DecisionCallback callback);

private:
    void bindUI();
    void showBonus(const std::string& name, int textId);
    void startCountDown();
    void countDown();
    // Disabled while a video or a payment is in progress.
    void setOffersEnabled(bool on);
    void watchVideoCallBack();
    void watchVideoFinished(bool watched);
    void diamaondRetryCallBack();
    void diamondsPaid(bool succeeded, bool isEnough);
    void decide(bool again);

    DecisionCallback onDecided;
    bool videoAvailable = false;
    int secondsLeft = 5;
    int triesSoFar = 1;
    int diamondPrice = 10;
};
