/*
 * Puts a yes-or-no question over the given parent and opens the push settings if the answer is
 * yes. The stored counter goes up as soon as the question is shown, whatever the player answers.
 */
#include "dormant/dialogs/PushNotificationTool.h"

#include "NetSystem/host/ADSdk.h"
#include "core/texts_generated.h"
#include "kit/KeyValueStore.h"
#include "ui/dialogs/PopUpLayer.h"

void PushNotificationTool::popOutTipsOfPushNotification(Node* parent) {
    constexpr int yes = 2;
    const RefPtr<PopUpLayer> question = PopUpLayer::create(text::tellWhenReady, -1, text::yes, text::no);
    question->setButtonClickCallBackFunc([](int answer) {
        // Any answer other than 2, such as "no", changes nothing.
        if (answer == yes) ADSdk::getInstance()->openPush();
    });
    parent->addChild(question, int(PopUpLayer::zOrder));
    constexpr const char* counter = "CountOfPopOutPush";
    KeyValueStore::set(counter, KeyValueStore::getInt(counter) + 1);
}
