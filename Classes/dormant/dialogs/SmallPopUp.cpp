/*
 * Shows a brief message and removes it after a delay. Both init versions go through open, which
 * loads the scene and starts the timer, and then set the texts. They differ in where the texts
 * come from: a table by type, or the numbers given by the caller. The timer ends in close, which
 * other code may also call earlier.
 */
#include "dormant/dialogs/SmallPopUp.h"

#include <algorithm>

#include "core/MultiLanguageUtils.h"
#include "core/SoundControl.h"
#include "engine/tree/Actions.h"
#include "engine/ui/Text.h"

namespace {

// One row per type, found by a search, so the types may have gaps and the order of the rows
// doesn't matter.
struct Content {
    popUpType type;
    int titleId;  // 0 for none
    int messageId;
};

// Numbers without a name are texts that just say "Notice".
constexpr Content contents[] = {
    {4, 0, 113},
    {6, text::victory, text::intoKnockouts},
    {7, text::defeat, text::outInGroups},
    {8, text::victory, text::toNextRound},
    {9, text::defeat, text::outInKnockouts},
    {11, 0, 127},
    {13, text::tournament, text::tournamentRules},
    {15, 0, 233},
    {16, 0, 232},
    {19, 0, 286},
    {21, 0, text::rateUs},
};

}  // namespace

bool SmallPopUp::init(popUpType type) {
    // Types stay for 3 seconds before closing starts, and for about 3.8 in all.
    if (!open(3)) return false;
    const auto content = std::ranges::find(contents, type, &Content::type);
    if (content == std::end(contents)) return true;  // keeps the texts of the scene file

    auto* const title = find<ui::Text>("TitleTxt");
    if (content->titleId) {
        setTextWithLanguage(title, content->titleId);
    } else {
        // The title has to be cleared, or the text of the scene file would stay visible.
        title->setString("");
    }
    setTextWithLanguage(find<ui::Text>("popupText"), content->messageId);
    return true;
}

bool SmallPopUp::init(int messageId, int titleId, float seconds) {
    if (!open(seconds)) return false;
    setTextWithLanguage(find<ui::Text>("TitleTxt"), titleId);
    setTextWithLanguage(find<ui::Text>("popupText"), messageId);
    return true;
}

bool SmallPopUp::open(float seconds) {
    if (!BaseLayer::init()) return false;
    setBackEnabled(false);
    SoundControl::sharedCenter()->myPlayEffect("popUp");
    initRootNode("SmallPopUp.csb", true);
    play("On");
    runAction(act::sequence({act::delay(seconds), act::call([this] { close(); })}));
    return true;
}

void SmallPopUp::close() {
    // Cancels the timer from open, so closing early isn't followed by a second close. A repeated
    // call also cancels the pending removal and starts its delay again.
    stopAllActions();
    play("Off");
    // Leaves 0.8 seconds for the "Off" animation before the node goes.
    runAction(act::sequence({act::delay(0.8f), act::removeSelf()}));
}
