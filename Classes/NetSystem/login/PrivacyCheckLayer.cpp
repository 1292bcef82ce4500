/*
 * Reports consent that was given before, or else opens the pop-up and keeps the caller's callback
 * until the player agrees. The tick decides which of two buttons is visible, and the green one
 * leads to agree().
 */
#include "NetSystem/login/PrivacyCheckLayer.h"

#include "NetSystem/host/ADSdk.h"

bool PrivacyCheckLayer::checkPrivacyState(std::function<void()> onAgreed) {
    if (ADSdk::getInstance()->isAgreePrivacyPolicy()) return true;
    openPopUp(create(std::move(onAgreed)));
    return false;
}

bool PrivacyCheckLayer::init(std::function<void()> callback) {
    if (!BaseLayer::init()) return false;
    onAgreed = std::move(callback);
    initRootNode("PrivacyPop/PrivacyPop.csb", true);

    const auto onClick = [this](const char* button, std::function<void()> act) { onTap(button, std::move(act)); };
    onClick("tickBtn", [this] { toggle(); });
    onClick("buttonGreen", [this] { agree(); });
    onClick("privacyBtn1", [] { ADSdk::getInstance()->showUserProtocolDetail(); });
    onClick("privacyBtn2", [] { ADSdk::getInstance()->showPrivacyPolicyDetail(); });
    // The tick is set at the start, so the grey button begins hidden.
    find<Node>("buttonGray")->setVisible(false);
    return true;
}

void PrivacyCheckLayer::toggle() {
    isTicked = !isTicked;
    find<Node>("tick")->setOpacity(isTicked ? 255 : 80);
    find<Node>("buttonGreen")->setVisible(isTicked);
    find<Node>("buttonGray")->setVisible(!isTicked);
}

void PrivacyCheckLayer::agree() {
    ADSdk::getInstance()->setAgreePrivacyPolicy();
    // The member is emptied before the call, so another tap while the layer is leaving can't run
    // the callback twice.
    if (const auto callback = std::exchange(onAgreed, nullptr)) callback();
    leave();
}
