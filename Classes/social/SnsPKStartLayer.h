#pragma once

#include "online/VSCmdCenter.h"
#include "ui/base/BaseLayer.h"

namespace ui {
class CheckBox;
}

// Challenges a friend to one set, or best of three. If he joins within 30 seconds, the match server starts the match.
class SnsPKStartLayer : public BaseLayer, public VSMsg_abstract {
public:
    static RefPtr<SnsPKStartLayer> create(int friendId) { return make<SnsPKStartLayer>(friendId); }
    using BaseLayer::init;
    bool init(int newFriendId);

    // True while an invitation by the player is pending.
    static bool isInviting() { return inviting; }

private:
    void bindUI();
    void choose(ui::CheckBox& box);
    void start();
    void onLoginIn(bool success) override;
    void onJoinOrCreateRoom(int code, int64_t deskNo) override;
    static bool isMatchStarting();
    void countDownTimer();
    void closeBtnCallBack();
    void c2sCacheInvitation();

    static inline WeakPtr<SnsPKStartLayer> inviting;
    int friendId = 0;
    int secondsLeft = 30;
};
