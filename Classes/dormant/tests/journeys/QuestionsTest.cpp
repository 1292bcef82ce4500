/*
 * Opens dialogs and short messages and checks how they are answered and when they are gone.
 * Closing a dialog and destroying it are different moments: a reference held elsewhere keeps it
 * alive, so the tests take care who holds one. The last test does without a dialog of its own and
 * follows the one that appears when loading fails.
 */
#include "dormant/questions/Announced.h"
#include "dormant/questions/DialogParts.h"
#include "dormant/questions/PopUpConfirmLayer.h"
#include "dormant/questions/ReloadQuestion.h"
#include "dormant/questions/SmallPopUp.h"
#include "dormant/tests/journeys/Dormant.h"
#include "engine/loop/Events.h"
#include "tests/journeys/Gallery.h"

TEST_F(Gallery, QuestionsWithManyButtonsAreAnsweredOnce) {
    using Style = EN_POP_UP_BUTTON_STYLE;
    const std::string title = "网络", message = "网络好像断了，去设置里看看吗？";
    const PopUpConfirmLayer::Buttons buttons{{.title = "重试", .style = Style::Red},
                                             {.title = "退出", .style = Style::Orange, .enabled = false},
                                             {.title = "看", .icon = {"Riruvudur/UI/icon-video.png", 0.46f}}};
    const auto open = [&](const RefPtr<PopUpConfirmLayer>& question, const char* button) {
        std::vector<int> answers;
        question->setButtonClickCallBackFunc([&](int answer) { answers.push_back(answer); });
        openPopUp(question);
        seconds(0.5f);
        picture(std::string("confirm-") + button);
        // Remembered before the first tap, since the button can't be looked up any more once the
        // dialog closes.
        const Vec2 middle = middleOf(button);
        // The second tap must neither give another answer nor fall through to the room, whose
        // count is checked at the end.
        for (int i = 0; i < 2; ++i) tap(middle);
        seconds(0.3f);
        return answers;
    };
    // ContainerButton answers 1 and CloseBtn 0. A dialog made with a single callback instead of a
    // list of buttons follows the same numbering.
    EXPECT_EQ(open(PopUpConfirmLayer::create(message, title, buttons), "ContainerButton"), std::vector{1});
    EXPECT_EQ(open(PopUpConfirmLayer::create(message, title, buttons), "CloseBtn"), std::vector{0});
    EXPECT_EQ(open(PopUpConfirmLayer::create(message, title, [](Ref*) {}), "ContainerButton"), std::vector{1});
    EXPECT_EQ(room->taps, 0);
}

TEST_F(Gallery, DialogsAnnounceThatTheyAreGone) {
    std::string heard;
    Events::In().listen("question is gone", [&](void*) { heard += "gone "; });
    RefPtr<Announced<PopUpLayerNew>> kept = make<Announced<PopUpLayerNew>>("网络", "断了");
    const PopUpLayerNew& dialog = *openPopUp(kept);
    kept->setDeallocDiapatchEventName("question is gone");
    seconds(0.5f);
    hideYesAndNoBtns(dialog);
    updateInfo(dialog, "又连上了");
    EXPECT_FALSE(see("YES") || see("NO"));
    EXPECT_EQ(text("popupText"), "又连上了");
    tap("CloseBtn");
    EXPECT_EQ(heard, "") << "somebody has it still";
    // Drops the last reference. The dialog is destroyed here, and this sends the event, not the
    // tap on CloseBtn.
    kept = nullptr;
    EXPECT_EQ(heard, "gone ");
    // Nobody keeps this dialog, so closing it is enough to send the event.
    openPopUp(PopUpConfirmLayer::create("断了", "网络", PopUpConfirmLayer::Buttons{}))
        ->setDeallocDiapatchEventName("question is gone");
    tap("CloseBtn");
    EXPECT_EQ(heard, "gone gone ");
}

TEST_F(Gallery, MessagesCloseByThemselves) {
    // A weak pointer doesn't keep the message alive, so it turns empty when the message has really
    // been destroyed and not just hidden.
    const WeakPtr<SmallPopUp> small = openPopUp(SmallPopUp::create(13));
    seconds(0.5f);
    picture("small");
    tap("wall");
    EXPECT_EQ(room->taps, 1) << "lets touches pass";
    seconds(3.5f);
    EXPECT_FALSE(small);
}

TEST_F(Dormant, LoadingGoesOnWhenBothHaveCome) {
    const auto hear = [this](const char* word) { return [this, word] { heard += word; }; };
    const auto come = whenBothHaveCome(hear("on "), hear("again "));
    // The first two successes complete a pair and give "on ". The next pair contains a failure, so
    // a question appears instead, and its YES gives "again ".
    for (const bool succeeded : {true, true, true, false}) come(succeeded);
    seconds(1);
    tap("YES");
    // One arrival alone is only half of a new pair and adds nothing.
    come(true);
    EXPECT_EQ(heard, "on again ");
}
