/*
 * Shows one of two tips, each with its own layout and text. The "no" button closes the layer and
 * then reports back; the "yes" button only plays its sound.
 */
#include "dormant/ATTTipLayer.h"

#include <utility>

#include "core/MultiLanguageUtils.h"
#include "core/SoundControl.h"
#include "engine/ui/Button.h"

void ATTTipLayer::Show(bool second, std::function<void()> done) {
    initRootNode(second ? "ATT/atttip_2.csb" : "ATT/atttip.csb", true);
    ui::Text* const tip = find<ui::Text>("TextTip");
    tip->setFontName(getFont());
    tip->setString(second ? getStringWithId(987) + "\n" + getStringWithId(988) : getStringWithId(986));
    find<ui::Button>("ButtonNo")->addClickEventListener([this, done = std::move(done)](Node&) {
        // The local copy keeps the callback usable even if leave() destroys this listener and what
        // it captured.
        const std::function<void()> callback = done;
        SoundControl::sharedCenter()->myPlayEffect("button");
        leave();
        if (callback) callback();
    });
    // This phone has no such question, so the tip stays.
    find<ui::Button>("ButtonYes")->addClickEventListener([](Node&) {
        SoundControl::sharedCenter()->myPlayEffect("button");
    });
}
