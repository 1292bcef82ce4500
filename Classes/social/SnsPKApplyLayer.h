/*
 * Declares the pop-up for a challenge, which is its own listener for the match server: accept()
 * registers it with VSCmdCenter, which then calls the private overrides through VSMsg_abstract.
 */
#pragma once

#include "NetSystem/NetModels/Friends.h"
#include "online/VSCmdCenter.h"
#include "ui/base/BaseLayer.h"

// A friend's challenge, which the player accepts or declines.
class SnsPKApplyLayer : public BaseLayer, public VSMsg_abstract {
public:
    static RefPtr<SnsPKApplyLayer> create(const NetModelSpace::InviteVs& invitation) {
        return make<SnsPKApplyLayer>(invitation);
    }
    using BaseLayer::init;
    bool init(const NetModelSpace::InviteVs& newInvitation);

    // The open invitation; there is at most one.
    static inline WeakPtr<SnsPKApplyLayer> Inst;

private:
    void bindUI();
    void accept();
    void closeBtnCallBack();
    void answer(NetModelSpace::OperationInfo::EN_OPERATION_TYPE type, const char* name) const;
    void onOperation(const NetModelSpace::S2cOperationDetail& detail);
    void onLoginIn(bool success) override;
    void onJoinOrCreateRoom(int code, int64_t deskNo) override;

    // A copy, as the guest's id and the room number are needed long after init(), for the answer
    // and for joining.
    NetModelSpace::InviteVs invitation;
};
