/*
 * Checks the dialogs: which answer a button gives, that an answer comes once, when a dialog is
 * destroyed, and how touches are treated around it. Most tests open the dialog over a background
 * that counts the taps reaching it. The last one feeds replies of two requests to a helper that
 * asks the player to retry after a failure.
 */
#include "dormant/dialogs/DialogParts.h"
#include "dormant/dialogs/PopUpConfirmLayer.h"
#include "dormant/dialogs/RetryDialog.h"
#include "dormant/dialogs/SmallPopUp.h"
#include "dormant/dialogs/WithDestructionEvent.h"
#include "dormant/tests/journeys/Dormant.h"
#include "engine/loop/Events.h"
#include "tests/journeys/WidgetTest.h"

TEST_F(WidgetTest, ConfirmDialogIsAnsweredOnlyOnce) {
    using Style = EN_POP_UP_BUTTON_STYLE;
    const std::string title = "网络", message = "网络好像断了，去设置里看看吗？";
    const PopUpConfirmLayer::Buttons buttons{{.title = "重试", .style = Style::Red},
                                             {.title = "退出", .style = Style::Orange, .enabled = false},
                                             {.title = "看", .icon = {"Riruvudur/UI/icon-video.png", 0.46f}}};
    const auto open = [&](const RefPtr<PopUpConfirmLayer>& dialog, const char* button) {
        std::vector<int> answers;
        dialog->setButtonClickCallBackFunc([&](int answer) { answers.push_back(answer); });
        openPopUp(dialog);
        waitSeconds(0.5f);
        saveScreenshot(std::string("confirm-") + button);
        // The place is taken once, since the button may be gone after the first tap. The second
        // tap then hits the same spot while the dialog closes, and it must neither add an answer
        // nor reach the background.
        const Vec2 middle = middleOf(button);
        for (int i = 0; i < 2; ++i) tap(middle);
        waitSeconds(0.3f);
        return answers;
    };
    // The first button answers 1 and the close button 0. The third call gives a callback instead
    // of a list of buttons and must number its button the same way.
    EXPECT_EQ(open(PopUpConfirmLayer::create(message, title, buttons), "ContainerButton"), std::vector{1});
    EXPECT_EQ(open(PopUpConfirmLayer::create(message, title, buttons), "CloseBtn"), std::vector{0});
    EXPECT_EQ(open(PopUpConfirmLayer::create(message, title, [](Ref*) {}), "ContainerButton"), std::vector{1});
    EXPECT_EQ(background->taps, 0);
}

TEST_F(WidgetTest, DialogDispatchesAnEventWhenDestroyed) {
    std::string callbackLog;
    Events::In().listen("dialog destroyed", [&](void*) { callbackLog += "destroyed "; });
    // This reference outlives the closing of the dialog, which separates closing from destruction.
    // The event must come only when the reference is dropped.
    RefPtr<WithDestructionEvent<PopUpLayerNew>> kept = make<WithDestructionEvent<PopUpLayerNew>>("网络", "断了");
    const PopUpLayerNew& dialog = *openPopUp(kept);
    kept->setDeallocDiapatchEventName("dialog destroyed");
    waitSeconds(0.5f);
    hideYesAndNoBtns(dialog);
    updateInfo(dialog, "又连上了");
    EXPECT_FALSE(findVisible("YES") || findVisible("NO"));
    EXPECT_EQ(text("popupText"), "又连上了");
    tap("CloseBtn");
    EXPECT_EQ(callbackLog, "") << "the test still holds the dialog";
    kept = nullptr;
    EXPECT_EQ(callbackLog, "destroyed ");
    // Nobody holds this dialog, so closing it destroys it at once and the event follows directly.
    openPopUp(PopUpConfirmLayer::create("断了", "网络", PopUpConfirmLayer::Buttons{}))
        ->setDeallocDiapatchEventName("dialog destroyed");
    tap("CloseBtn");
    EXPECT_EQ(callbackLog, "destroyed destroyed ");
}

TEST_F(WidgetTest, SmallPopUpClosesByItself) {
    // A weak pointer doesn't keep the message alive, so it turns empty when the message has closed
    // itself and been destroyed.
    const WeakPtr<SmallPopUp> small = openPopUp(SmallPopUp::create(13));
    waitSeconds(0.5f);
    saveScreenshot("small");
    tap("backgroundButton");
    EXPECT_EQ(background->taps, 1) << "touches must pass through the message";
    waitSeconds(3.5f);
    EXPECT_FALSE(small);
}

TEST_F(Dormant, LoadingContinuesWhenBothRequestsHaveSucceeded) {
    const auto log = [this](const char* word) { return [this, word] { callbackLog += word; }; };
    const auto onReply = afterBothSucceed(log("continue "), log("retry "));
    // Replies are taken in pairs. The first two succeed and log "continue "; the next pair
    // contains a failure, which leads to a dialog and, after YES, to "retry ". The single success
    // at the end waits for its partner and logs nothing.
    for (const bool succeeded : {true, true, true, false}) onReply(succeeded);
    waitSeconds(1);
    tap("YES");
    onReply(true);
    EXPECT_EQ(callbackLog, "continue retry ");
}
