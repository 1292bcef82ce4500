#pragma once

class Node;

// Asks the player to enable notifications, of which this edition sends none.
class PushNotificationTool {
public:
    // "Yes" opens the phone's settings. The device stores how often the player was asked.
    static void popOutTipsOfPushNotification(Node* parent);
};
