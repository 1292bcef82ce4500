#pragma once

#include "ui/base/ModalLayer.h"
#include "ui/base/SceneOwner.h"

// The pause dialog: pauses the whole game until the player continues or quits.
class PauseLayer : public ModalLayer, public SceneOwner {
public:
    using AnswerCallback = std::function<void(bool quits)>;
    // `onAnswered` is called after the game has resumed and the dialog is removed.
    static RefPtr<PauseLayer> create(bool showAd, AnswerCallback onAnswered) {
        return make<PauseLayer>(showAd, std::move(onAnswered));
    }
    using ModalLayer::init;
    bool init(bool showAd, AnswerCallback callback);
    void onExit() override;

private:
    void delayPause();
    void answer(bool quits);

    AnswerCallback onAnswered;
    bool isGamePaused = false;
};
