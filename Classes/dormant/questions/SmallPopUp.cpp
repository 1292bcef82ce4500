/*
 * Shows a small pop-up for a limited time, with texts chosen by type from a table or by the text
 * ids passed in. Both ways start with open, which loads the scene, plays the entry animation and
 * schedules close; close plays the exit animation and then removes the node.
 */
#include "dormant/questions/SmallPopUp.h"

#include <algorithm>

#include "core/MultiLanguageUtils.h"
#include "core/SoundControl.h"
#include "engine/tree/Actions.h"
#include "engine/ui/Text.h"

namespace {

struct Content {
    popUpType type;
    int titleId;  // 0 for none
    int messageId;
};

// Type 6, for example, gets text 99 as its title and 122 as its message, while type 4 gets a blank
// title.
constexpr Content contents[] = {
    {4, 0, 113},   {6, 99, 122}, {7, 100, 123}, {8, 99, 125}, {9, 100, 124}, {11, 0, 127},
    {13, 87, 136}, {15, 0, 233}, {16, 0, 232},  {19, 0, 286}, {21, 0, 26},
};

}  // namespace

bool SmallPopUp::init(popUpType type) {
    if (!open(3)) return false;
    const auto content = std::ranges::find(contents, type, &Content::type);
    if (content == std::end(contents)) return true;  // the scene file's own texts

    auto* const title = find<ui::Text>("TitleTxt");
    if (content->titleId) {
        setTextWithLanguage(title, content->titleId);
    } else {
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
    // Cancels the timed close if it's still pending, so that closing early doesn't start the exit
    // a second time.
    stopAllActions();
    play("Off");
    // The delay keeps the node while "Off" is shown.
    runAction(act::sequence({act::delay(0.8f), act::removeSelf()}));
}
