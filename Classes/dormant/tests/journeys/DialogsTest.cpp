#include "dormant/dialogs/DialogParts.h"
#include "dormant/dialogs/PopUpConfirmLayer.h"
#include "dormant/dialogs/RetryDialog.h"
#include "dormant/dialogs/SmallPopUp.h"
#include "dormant/dialogs/WithDestructionEvent.h"
#include "dormant/tests/journeys/Dormant.h"
#include "engine/loop/Events.h"
#include "tests/journeys/Gallery.h"

TEST_F(Gallery, ConfirmDialogIsAnsweredOnlyOnce) {
    using Style = EN_POP_UP_BUTTON_STYLE;
    const std::string title = "网络", message = "网络好像断了，去设置里看看吗？";
    const PopUpConfirmLayer::Buttons buttons{{.title = "重试", .style = Style::Red},
                                             {.title = "退出", .style = Style::Orange, .enabled = false},
                                             {.title = "看", .icon = {"Riruvudur/UI/icon-video.png", 0.46f}}};
    const auto open = [&](const RefPtr<PopUpConfirmLayer>& dialog, const char* button) {
        std::vector<int> answers;
        dialog->setButtonClickCallBackFunc([&](int answer) { answers.push_back(answer); });
        openPopUp(dialog);
        seconds(0.5f);
        picture(std::string("confirm-") + button);
        const Vec2 middle = middleOf(button);
        for (int i = 0; i < 2; ++i) tap(middle);
        seconds(0.3f);
        return answers;
    };
    EXPECT_EQ(open(PopUpConfirmLayer::create(message, title, buttons), "ContainerButton"), std::vector{1});
    EXPECT_EQ(open(PopUpConfirmLayer::create(message, title, buttons), "CloseBtn"), std::vector{0});
    EXPECT_EQ(open(PopUpConfirmLayer::create(message, title, [](Ref*) {}), "ContainerButton"), std::vector{1});
    EXPECT_EQ(room->taps, 0);
}

TEST_F(Gallery, DialogDispatchesAnEventWhenDestroyed) {
    std::string heard;
    Events::In().listen("dialog destroyed", [&](void*) { heard += "gone "; });
    RefPtr<WithDestructionEvent<PopUpLayerNew>> kept = make<WithDestructionEvent<PopUpLayerNew>>("网络", "断了");
    const PopUpLayerNew& dialog = *openPopUp(kept);
    kept->setDeallocDiapatchEventName("dialog destroyed");
    seconds(0.5f);
    hideYesAndNoBtns(dialog);
    updateInfo(dialog, "又连上了");
    EXPECT_FALSE(see("YES") || see("NO"));
    EXPECT_EQ(text("popupText"), "又连上了");
    tap("CloseBtn");
    EXPECT_EQ(heard, "") << "the test still holds the dialog";
    kept = nullptr;
    EXPECT_EQ(heard, "gone ");
    openPopUp(PopUpConfirmLayer::create("断了", "网络", PopUpConfirmLayer::Buttons{}))
        ->setDeallocDiapatchEventName("dialog destroyed");
    tap("CloseBtn");
    EXPECT_EQ(heard, "gone gone ");
}

TEST_F(Gallery, SmallPopUpClosesByItself) {
    const WeakPtr<SmallPopUp> small = openPopUp(SmallPopUp::create(13));
    seconds(0.5f);
    picture("small");
    tap("wall");
    EXPECT_EQ(room->taps, 1) << "touches must pass through the message";
    seconds(3.5f);
    EXPECT_FALSE(small);
}

TEST_F(Dormant, LoadingContinuesWhenBothRequestsHaveSucceeded) {
    const auto log = [this](const char* word) { return [this, word] { heard += word; }; };
    const auto onReply = afterBothSucceed(log("continue "), log("retry "));
    for (const bool succeeded : {true, true, true, false}) onReply(succeeded);
    seconds(1);
    tap("YES");
    onReply(true);
    EXPECT_EQ(heard, "continue retry ");
}
