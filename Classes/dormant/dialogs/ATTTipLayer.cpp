/*
 * Shows one of two tip scenes and runs a callback when the player closes it. Show keeps the
 * callback, loads the scene, binds the buttons and fills in the text, in that order, since the
 * nodes must exist before they are looked up. The No button and the back key both end in
 * closeBtnCallBack.
 */
#include "dormant/dialogs/ATTTipLayer.h"

#include <utility>

#include "core/MultiLanguageUtils.h"
#include "engine/ui/Text.h"

void ATTTipLayer::Show(bool second, std::function<void()> done) {
    onClosed = std::move(done);
    initRootNode(second ? "ATT/atttip_2.csb" : "ATT/atttip.csb", true);
    bindUI();
    ui::Text* const tip = find<ui::Text>("TextTip");
    tip->setFontName(getFont());
    tip->setString(second ? getStringWithId(text::weRespectPrivacy) + "\n" + getStringWithId(text::changeInSettings)
                          : getStringWithId(text::allowTracking));
}

void ATTTipLayer::bindUI() {
    onTap("ButtonNo", [this] { closeBtnCallBack(); });
    onTap("ButtonYes", [this] { goAttBtnCallBack(); });
}

void ATTTipLayer::closeBtnCallBack() {
    // Moved out of the member, so a second close can't run it again and it stays valid even if
    // leaving destroys the layer.
    const std::function<void()> callback = std::exchange(onClosed, {});
    leave();
    if (callback) callback();
}

// Does nothing: this platform has no permission dialog for tracking.
void ATTTipLayer::goAttBtnCallBack() {}
