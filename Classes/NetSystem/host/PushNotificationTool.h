#pragma once

class Node;

// Offers to switch notices on when a chest begins to open.
class PushNotificationTool {
public:
    // This edition shows no notices.
    static bool shouldPopOutTipsOfPushNotification() { return false; }
    // "Yes" leads to the phone's settings. The device counts the questions.
    static void popOutTipsOfPushNotification(Node* parent);

    static bool isNotificationPermitted() { return isNotificationPermitted_android(); }
    static bool isNotificationPermitted_android();
    static bool isNotificationPermitted_ios() { return false; }
    static void enterIntoSettingNotification() { enterIntoSettingNotification_android(); }
    static void enterIntoSettingNotification_android();
    static void enterIntoSettingNotification_ios() {}
};
