/*
 * Fills the congratulation from the chapter's table row, starts its animation and closes on the
 * button.
 */
#include "modes/cup2022/Cup2022PassLayer.h"

#include "core/MultiLanguageUtils.h"
#include "core/tables/Tables.h"
#include "engine/ui/Text.h"

bool Cup2022PassLayer::init(int itemId) {
    if (!BaseLayer::init()) return false;
    Inst = this;
    initRootNode("2022Skill/Promotion/PromotionSuccessLayer.csb", true);
    const cfg::Cup2022Item& chapter = cfg::Tables::In().cup2022Items.get(itemId);
    setTextWithLanguage(find<ui::Text>("rankNameText"), chapter.nameTextId);
    find<Node>("contentSprite")->setPicture(chapter.flagIcon);
    // The skill is optional here: without one, the layout's own picture stays.
    if (chapter.skill) find<Node>("contentSprite_0")->setPicture(chapter.skill->icon);
    onTap("button", [this] { leave(); });
    play("play");
    return true;
}
