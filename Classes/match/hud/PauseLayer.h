#pragma once

#include "ui/base/ModalLayer.h"

// Stops the whole game until the player decides to go on or to quit.
class PauseLayer : public ModalLayer {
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
    enum Tag { Quit = 0, Continue = 2 };
    void addButton(const char* picture, Vec2 at, int textId, Tag tag);
    void delayPause();
    void btnCallBack(Tag tag);

    Answered answered;
    bool active = false;  // once the game stands still
};
