/*
 * Opens dialogs, tips, reward animations and masks over a plain room and saves pictures of them.
 * The pictures aren't compared with anything here; a test notices a missing widget when it has to
 * tap it. The fixture puts the room on stage, open() lays a layer over it, and the waits decide
 * which moment of an animation is caught.
 */
#include "app/GameApplication.h"
#include "core/Global.h"
#include "core/MultiLanguageUtils.h"
#include "engine/loop/Director.h"
#include "engine/loop/Events.h"
#include "engine/loop/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/Layout.h"
#include "engine/ui/LoadingBar.h"
#include "engine/ui/Text.h"
#include "tests/journeys/Journey.h"
#include "ui/base/AnimProgressTo.h"
#include "ui/base/CommonUtils.h"
#include "ui/base/FlyingObjectsLayer.h"
#include "ui/base/LoadEffect.h"
#include "ui/base/MaskLayer.h"
#include "ui/dialogs/PopUpLayer.h"
#include "ui/dialogs/PopUpLayerNew.h"
#include "ui/dialogs/Tips.h"
#include "ui/dialogs/Waiting.h"

namespace {

// Stands in for a screen of the game: a button in the middle, and the back key as every screen passes it on.
class Room : public BaseLayer {
public:
    static RefPtr<Room> create() { return make<Room>(); }
    int taps = 0, backs = 0;

private:
    bool init() override {
        if (!BaseLayer::init()) return false;
        const RefPtr<ui::Layout> ground = ui::Layout::create();
        ground->setContentSize(m_screenSize);
        ground->setBackgroundColor(Color3B::hex(0x7FB4DA));
        addChild(ground);
        const RefPtr<ui::Button> door = ui::Button::create("Riruvudur/UI/button-main.png");
        door->setName("door");
        door->setContentSize({500, 300});
        door->setPosition({m_screenSize.width / 2, m_screenSize.height / 2});
        door->addClickEventListener([this](Node&) { ++taps; });
        addChild(door);
        addKeyboardEventListener();
        // A back press takes two hops: keyBackCallBack() hands it to the shared keyBackControl,
        // and this registered entry then raises the counter.
        Global::In().keyBackControl.pushKeyBackCallFunc(
            "room", [this] { ++backs; }, this);
        return true;
    }
    void keyBackCallBack() override { Global::In().keyBackControl.keyBackCalled(); }
};

}  // namespace

class Gallery : public Journey {
protected:
    Gallery() {
        room = Room::create();
        Director::In().replaceScene(createScene(room));
        // Gives the director a step with the new scene before open() asks for the running one.
        steps(1);
    }

    // Returns a raw pointer for chained calls. The scene holds the layer from here on, so the
    // pointer is good as long as the layer stays in the scene.
    template <class T> T* open(RefPtr<T> layer, int z = 999) {
        Director::In().getRunningScene()->addChild(layer, z);
        return layer;
    }
    RefPtr<Room> room;
};

TEST_F(Gallery, Dialogs) {
    open(PopUpLayer::create(5));
    // Six steps are far less than the second that follows, so this picture shows the dialog still
    // on its way in. The four steps after the tap do the same for closing.
    steps(6);
    picture("popup-opening");
    seconds(1);
    picture("popup");
    tap("YES");
    steps(4);
    picture("popup-closing");
    seconds(1);

    open(PopUpLayer::create(28));
    seconds(1);
    picture("popup-offers");
    tap("Button_1");
    seconds(1);

    open(PopUpLayerNew::create("网络", "网络好像断了，去设置里看看吗？"))
        ->showYesAndNoBtnsWithInfos("重试", EN_POP_UP_BUTTON_STYLE::Orange, "退出", EN_POP_UP_BUTTON_STYLE::Red);
    seconds(1);
    picture("popup-new");
    tap("NO");
    seconds(1);
    open(PopUpLayerNew::create("网络", "网络好像断了，去设置里看看吗？"))
        ->showOnlyYesBtnWithInfo("重试", EN_POP_UP_BUTTON_STYLE::AsDrawn);
    seconds(1);
    picture("popup-new-single");
    tap("YES");
    seconds(1);

    // The three buttons cover different cases: a plain one, a disabled one, and one with an icon
    // and no style of its own.
    open(PopUpConfirmLayer::create("网络好像断了，去设置里看看吗？", "网络",
                                   {{.title = "重试", .style = EN_POP_UP_BUTTON_STYLE::Orange},
                                    {.title = "退出", .style = EN_POP_UP_BUTTON_STYLE::Red, .enabled = false},
                                    {.title = "视频", .icon = {"Riruvudur/UI/icon-video.png", 0.46f}}}));
    seconds(1);
    picture("confirm");
    tap("CloseBtn");
    seconds(1);
    open(PopUpConfirmLayer::create("Connection lost", "Network", [](Ref*) {}));
    seconds(1);
    picture("confirm-ok");
    tap("ContainerButton");
    seconds(1);
    open(SmallPopUp::create(13));
    seconds(1);
    picture("small");
}

TEST_F(Gallery, TipsAndEffects) {
    const int styles[] = {0, 1, 2, 3, 5};
    for (int i = 0; i < 5; ++i) {
        const RefPtr<Tips> tips = Tips::create();
        // Spreads the five tips from x = 180 to 180 + 4 * 190 = 940, alternating between two
        // heights so that neighbours don't cover each other.
        tips->setPosition({float(180 + i * 190), i % 2 ? 500.0f : 250.0f});
        room->addChild(tips);
        tips->setTips(styles[i], i == 3 ? 428 : 424, false);
    }
    seconds(1);
    picture("tips");
    open(Waiting::create());
    seconds(1);
    picture("waiting");
    // A fresh scene clears away the tips and the waiting layer. The fixture's room still points to
    // the old one, which is off stage now.
    Director::In().replaceScene(createScene(Room::create()));
    steps(1);
    CommonUtils::playGetRiruvudurBallAnim(250, [] {});
    // Takes the picture during the animation; the two seconds after it let the animation run out
    // before the next one starts.
    seconds(0.7f);
    picture("reward-coins");
    seconds(2);
    CommonUtils::playGetLevelActivityPhysicalPower(250, [] {});
    seconds(0.7f);
    picture("reward-drinks");
    seconds(2);
    CommonUtils::playGetEquipsAnim("Racket-Storm.png", "疾风骤雨", 12, [] {});
    seconds(0.7f);
    picture("reward-equip");
    seconds(2);
    const RefPtr<MaskLayer> mask = MaskLayer::create();
    // The hole is cut before the layer is opened, so the first frame already has it.
    mask->drawCircle(80, {300, 300});
    open(RefPtr<MaskLayer>(mask));
    steps(1);
    picture("mask");
}
