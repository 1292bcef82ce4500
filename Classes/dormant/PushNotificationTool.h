#pragma once

class Node;

// Offers to switch notices on, say when a chest begins to open.
class PushNotificationTool {
public:
    // This edition shows no notices.
    static bool shouldPopOutTipsOfPushNotification() { return false; }
    // "Yes" leads to the phone's settings. The device counts the questions.
    static void popOutTipsOfPushNotification(Node* parent);
};
