#pragma once

#include <functional>

#include "ui/base/BaseLayer.h"

// Asks the player to agree to the terms and the privacy policy, and can't be closed otherwise. The host stores the
// consent.
class PrivacyCheckLayer : public BaseLayer {
public:
    // True if the player has agreed already. Otherwise opens the pop-up, and `onAgreed` runs once he agrees.
    static bool checkPrivacyState(std::function<void()> onAgreed);

    static RefPtr<PrivacyCheckLayer> create(std::function<void()> onAgreed) {
        return make<PrivacyCheckLayer>(std::move(onAgreed));
    }
    using BaseLayer::init;
    bool init(std::function<void()> onAgreed);
    void keyBackCallBack() override {}

private:
    void toggle();
    void agree();

    std::function<void()> onAgreed;
    bool isTicked = true;
};
