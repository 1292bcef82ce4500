/*
 * Asks with a PopUpLayer and opens the push settings on yes; other answers do nothing.
 */
#include "dormant/questions/PushNotificationTool.h"

#include "NetSystem/host/ADSdk.h"
#include "kit/KeyValueStore.h"
#include "ui/dialogs/PopUpLayer.h"

void PushNotificationTool::popOutTipsOfPushNotification(Node* parent) {
    constexpr int yes = 2;
    const RefPtr<PopUpLayer> question = PopUpLayer::create(428, -1, 305, 306);
    question->setButtonClickCallBackFunc([](int answer) {
        if (answer == yes) ADSdk::getInstance()->openPush();
    });
    parent->addChild(question, int(PopUpLayer::height));
    constexpr const char* counter = "CountOfPopOutPush";
    // Counts the question as soon as it is shown, whatever the answer.
    KeyValueStore::set(counter, KeyValueStore::getInt(counter) + 1);
}
