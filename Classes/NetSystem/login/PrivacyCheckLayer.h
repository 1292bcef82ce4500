#pragma once

#include <functional>

#include "ui/base/BaseLayer.h"

// Asks the player to agree to the terms and the privacy policy. There is no way past it but the agreement, which the
// host remembers.
class PrivacyCheckLayer : public BaseLayer {
public:
    // True when he has agreed; otherwise he is asked, and `onAgreed` runs once he does.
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
