#pragma once

#include "ui/base/BaseLayer.h"

namespace NetModelSpace {
struct S2cOperationDetail;
}

// Sends a friend request to a player by his id.
class SnsAddLayer : public BaseLayer {
public:
    static RefPtr<SnsAddLayer> create() { return make<SnsAddLayer>(); }
    bool init() override;
    void onEnterTransitionDidFinish() override;

private:
    void bindUI();
    void AddBtnCallBack();
    void SetErrMsg(int textId);
    void onOperation(const NetModelSpace::S2cOperationDetail& detail);
};
