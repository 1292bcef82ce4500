#pragma once

class Node;

// Offers to switch notices on, which this edition has none of.
class PushNotificationTool {
public:
    // "Yes" leads to the phone's settings. The device counts the questions.
    static void popOutTipsOfPushNotification(Node* parent);
};
