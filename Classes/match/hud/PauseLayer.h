#pragma once

#include "ui/base/ModalLayer.h"
#include "ui/base/SceneOwner.h"

// Stops the whole game until the player decides to go on or to quit.
class PauseLayer : public ModalLayer, public SceneOwner {
public:
    using Answered = std::function<void(bool quits)>;
    // The game runs again, and the layer has gone, when it hears of the answer.
    static RefPtr<PauseLayer> create(bool showAd, Answered answered) {
        return make<PauseLayer>(showAd, std::move(answered));
    }
    using ModalLayer::init;
    bool init(bool showAd, Answered whoAsks);
    void onExit() override;

private:
    void delayPause();
    void answer(bool quits);

    Answered answered;
    bool active = false;  // once the game stands still
};
