#pragma once

#include "ui/base/ModalLayer.h"
#include "ui/base/SceneOwner.h"

// The pause dialog: pauses the whole game until the player continues or quits.
class PauseLayer : public ModalLayer, public SceneOwner {
public:
    using Answered = std::function<void(bool quits)>;
    // `answered` is called after the game has resumed and the dialog is removed.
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
    bool active = false;  // while the game is paused
};
