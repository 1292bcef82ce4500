#pragma once

#include "social/SnsGuestList.h"
#include "ui/base/BaseLayer.h"

// Those who ask the player for his friendship, each with a yes and a no.
class SnsApplyLayer : public BaseLayer {
public:
    static RefPtr<SnsApplyLayer> create() { return make<SnsApplyLayer>(); }
    bool init() override;

private:
    void ResetListItem();
    void answer(int guestId, NetModelSpace::OperationInfo::EN_OPERATION_TYPE type, const char* name);
    void hearRefusal(const NetModelSpace::S2cOperationDetail& news);

    SnsGuestList requests;
    std::vector<int> answered;  // by their numbers; the server has still to agree
};
