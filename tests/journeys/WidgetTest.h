#pragma once

#include "engine/loop/Director.h"
#include "engine/ui/Button.h"
#include "tests/journeys/Journey.h"
#include "ui/base/BaseLayer.h"

// A stub screen with a single button that covers it. Counts taps on it and presses of the back key.
class BackgroundScreen : public BaseLayer {
public:
    static RefPtr<BackgroundScreen> create() { return make<BackgroundScreen>(); }
    int taps = 0, backPresses = 0;

private:
    bool init() override {
        if (!BaseLayer::init()) return false;
        const RefPtr<ui::Button> button = ui::Button::create("Riruvudur/MenuBg/MenuBg1.png");
        button->setName("backgroundButton");
        button->setContentSize(getContentSize());
        button->setPosition({getContentSize().width / 2, getContentSize().height / 2});
        button->setZoomScale(0);
        onTap(*button, [this] { ++taps; });
        addChild(button);
        return true;
    }
    void keyBackCallBack() override { ++backPresses; }
};

// Fixture for widgets, dialogs and effects, shown over a stub screen.
class WidgetTest : public Journey {
protected:
    WidgetTest() {
        Director::In().replaceScene(createScene(background));
        runSteps(1);
    }

    const RefPtr<BackgroundScreen> background = BackgroundScreen::create();
};
