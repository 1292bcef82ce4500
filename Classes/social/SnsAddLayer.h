#pragma once

#include "ui/base/BaseLayer.h"

namespace NetModelSpace {
struct S2cOperationDetail;
}

// Asks another player, by his number, for his friendship.
class SnsAddLayer : public BaseLayer {
public:
    static RefPtr<SnsAddLayer> create() { return make<SnsAddLayer>(); }
    bool init() override;
    void onEnterTransitionDidFinish() override;

private:
    void bindUI();
    void AddBtnCallBack();
    void SetErrMsg(int textId);
    void hearRefusal(const NetModelSpace::S2cOperationDetail& news);
};
