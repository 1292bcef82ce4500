#pragma once

#include <functional>

#include "core/texts_generated.h"
#include "ui/dialogs/Waiting.h"

namespace ui {
class Button;
}

// The spinner while the game waits for its server. Blocks all touches except on dialogs; after a while, a button
// offers to return to the login screen.
class WaitingLayer : public Waiting {
public:
    static RefPtr<WaitingLayer> createAndAddToScene(Scene* scene, int zOrder);
    bool init() override;
    void onEnter() override;
    void closeAndRemoveFromParent() { removeFromParent(); }

protected:
    // In seconds.
    virtual float getButtonDelay() const { return 13.5f; }
    // The button's text.
    virtual int getTextId() const { return text::exit; }
    // Called when the button is tapped.
    virtual void timeOutCallback();

    void scheduleOnce_forNextRound();

private:
    void riseOverPopUps();
    void showQuitButton();
    void addQuitButtonIfNotExist();

    Node* dimming = nullptr;
    ui::Button* quitButton = nullptr;
};

// The spinner of the address lookup. Its button starts another lookup.
class WaitingLayer_login : public WaitingLayer {
public:
    static RefPtr<WaitingLayer_login> createAndAddToScene(Scene* scene, int zOrder);
    void setTimeOutCallbackFunction(std::function<void()> function) { timeOutFunction = std::move(function); }

protected:
    float getButtonDelay() const override { return 5; }
    int getTextId() const override { return text::retry; }
    void timeOutCallback() override;

private:
    std::function<void()> timeOutFunction;
};
