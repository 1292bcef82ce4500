#pragma once

class Node;

// Asks the player to enable notifications, which this edition doesn't show.
class PushNotificationTool {
public:
    // "Yes" opens the phone's settings. The device stores how often the player was asked.
    static void popOutTipsOfPushNotification(Node* parent);
};
