#pragma once

#include "social/SnsGuestList.h"
#include "ui/base/BaseLayer.h"

// Incoming friend requests, each with a button to accept and one to reject it.
class SnsApplyLayer : public BaseLayer {
public:
    static RefPtr<SnsApplyLayer> create() { return make<SnsApplyLayer>(); }
    bool init() override;

private:
    void ResetListItem();
    void answer(int guestId, NetModelSpace::OperationInfo::EN_OPERATION_TYPE type, const char* name);
    void onOperation(const NetModelSpace::S2cOperationDetail& detail);

    SnsGuestList requests;
    std::vector<int> answered;  // ids of players whose requests are hidden until the server removes them
};
