#pragma once

#include "engine/loop/Director.h"
#include "engine/ui/Button.h"
#include "tests/journeys/Journey.h"
#include "ui/base/BaseLayer.h"

// Stands in for a screen of the game: a picture behind everything, which counts its taps and the back key.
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

// Shows the parts of the game's interface one by one.
class Gallery : public Journey {
protected:
    Gallery() {
        Director::In().replaceScene(createScene(room));
        steps(1);
    }

    const RefPtr<Room> room = Room::create();
};
