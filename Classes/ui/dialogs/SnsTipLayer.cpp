/*
 * Shows one sentence with a button that closes the box and then reports to the owner.
 */
#include "ui/dialogs/SnsTipLayer.h"

#include "core/MultiLanguageUtils.h"
#include "engine/loop/Events.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "ui/base/CommonUtils.h"

bool SnsTipLayer::init() {
    if (!BaseLayer::init()) return false;
    initRootNode("sns/snstip.csb", true);
    onTap("ButtonClose", [this] {
        // Copied first, so that the call after leave() needs nothing of this layer, which may be
        // gone by then.
        const std::function<void()> callback = closeCallback;
        leave();
        if (callback) callback();
    });
    // This way out doesn't run closeCallback.
    Events::In().listen(
        "CLOSE_SnsTipLayer", [this](void*) { removeFromParent(); }, this);
    return true;
}

void SnsTipLayer::SetTipStr(int id) { setTextWithLanguage(find<ui::Text>("TextTip"), id); }

void SnsTipLayer::setTipsInfo(const std::string& text) {
    CommonUtils::localizeText(find<ui::Text>("TextTip"), text, 0);
}

void SnsTipLayer::setBtnEnable(bool on) { find<ui::Button>("ButtonClose")->setEnabled(on); }
