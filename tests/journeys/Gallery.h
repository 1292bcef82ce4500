#pragma once

#include "engine/loop/Director.h"
#include "engine/ui/Button.h"
#include "tests/journeys/Journey.h"
#include "ui/base/BaseLayer.h"

// A stub screen: a full-size button in the background. Counts its taps and presses of the back key.
class Room : public BaseLayer {
public:
    static RefPtr<Room> create() { return make<Room>(); }
    int taps = 0, backs = 0;

private:
    bool init() override {
        if (!BaseLayer::init()) return false;
        const RefPtr<ui::Button> wall = ui::Button::create("Riruvudur/MenuBg/MenuBg1.png");
        wall->setName("wall");
        wall->setContentSize(getContentSize());
        wall->setPosition({getContentSize().width / 2, getContentSize().height / 2});
        wall->setZoomScale(0);
        onTap(*wall, [this] { ++taps; });
        addChild(wall);
        return true;
    }
    void keyBackCallBack() override { ++backs; }
};

// Fixture for widgets, dialogs and effects, shown over a stub screen.
class Gallery : public Journey {
protected:
    Gallery() {
        Director::In().replaceScene(createScene(room));
        steps(1);
    }

    const RefPtr<Room> room = Room::create();
};
