/*
 * Turns two amounts into a reward pop-up: one of three containers becomes visible, the tiles
 * inside it get the amounts, and a single button closes the pop-up. The back key clicks that same
 * button, so `done` is reached in one way only.
 */
#include "economy/equip/EquipSkillCompensateLayer.h"

#include "core/MultiLanguageUtils.h"
#include "core/SoundControl.h"
#include "engine/tree/Sprite.h"
#include "engine/ui/Text.h"

bool EquipSkillCompensateLayer::init(int coins, int diamonds, std::function<void()> done) {
    if (!BaseLayer::init()) return false;
    SoundControl::sharedCenter()->myPlayEffect("popUp");
    initRootNode("Beta_2020/SpecialActivity_BETA-2020.csb", true);
    play("startAnim");

    const bool isChinese = MultiLanguageUtils::getCurrentLanguageType() == MyLanguageType::Chinese;
    find<Sprite>("MailBackgroundSprite")
        ->setPicture(isChinese ? "Riruvudur/Beta_2020/Version-reward-1.png"
                               : "Riruvudur/Beta_2020/Version-reward-2.png");
    // Coins 0 and diamonds 50 give "GemContainer", 200 and 0 give "CoinContainer". If both are
    // below 1, the gem container appears and showAmount leaves its text alone.
    const std::string shown = coins < 1 ? "GemContainer" : diamonds < 1 ? "CoinContainer" : "CoinGemContainer";
    for (const char* name : {"GemContainer", "CoinContainer", "CoinGemContainer"}) {
        find<Node>(name)->setVisible(name == shown);
    }
    const auto showAmount = [&](const char* name, int amount) {
        if (amount < 1) return;
        Node* const tile = find<Node>(find<Node>(shown), name);
        find<ui::Text>(tile, "TopText")->setString(std::to_string(amount));
    };
    showAmount("COIN", coins);
    showAmount("GEM", diamonds);

    setTextWithLanguage(find<ui::Text>("BuyBtnText"), text::collect);
    onTap("BuyBtn", [this, done = std::move(done)] {
        // The copy on the stack stays usable even if leave() destroys the layer and, with it, this
        // lambda and its captures.
        const std::function<void()> callback = done;
        leave();
        if (callback) callback();
    });
    return true;
}
