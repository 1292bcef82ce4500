/*
 * Shows a short message as a bubble that replaces the one before it. The static show() finds the
 * old bubble by its name in the running scene, then builds and opens a new one. The scene file's
 * sample text only supplies the font size; addParts() puts one text per coloured part in its
 * place.
 */
#include "ui/dialogs/TipsNode.h"

#include <algorithm>

#include "core/MultiLanguageUtils.h"
#include "engine/ui/Text.h"
#include "ui/base/CommonUtils.h"
#include "ui/base/ZOrder.h"

void TipsNode::show(int textId) { show(getStringWithId(textId)); }

void TipsNode::show(const std::string& message) {
    Scene* const scene = Director::In().getRunningScene();
    // Without a running scene the message is dropped.
    if (!scene) return;
    const char* const name = "tipsNodeName";
    scene->removeChildByName(name);
    const RefPtr<TipsNode> tip = create();
    tip->initAfterLoadFromCsb({{message, {255, 169, 0}}});
    tip->setName(name);
    tip->setPosition(Rect{{}, Director::In().getWinSize()}.middle());
    openPopUp(tip, ZOrder::Tips);
}

void TipsNode::initAfterLoadFromCsb(const std::vector<TipsNodeTextConfig>& parts) {
    initRootNode("Riruvudur/Animate/TipsNode.csb");
    auto* const sample = find<ui::Text>("TextContent");
    // Read before the sample is removed, which may destroy it.
    const float size = sample->getGivenFontSize();
    sample->removeFromParent();
    addParts(parts, size);
    onTap("Button", [this] { removeFromParent(); });
    after(2, [this] { removeFromParent(); });
}

// Puts the parts side by side and centres the row.
void TipsNode::addParts(const std::vector<TipsNodeTextConfig>& parts, float fontSize) {
    std::vector<RefPtr<ui::Text>> row;
    float width = 0;
    for (const auto& [text, colour] : parts) {
        row.push_back(ui::Text::create());
        CommonUtils::localizeText(row.back(), text, int(fontSize));
        row.back()->setTextColor(colour);
        width += row.back()->getContentSize().width;
    }
    constexpr float margins = 80;
    Node* const background = find<Node>("SpriteBg");
    // The bubble grows but never shrinks: with a background 300 wide, a row of 250 makes it 330,
    // and a row of 200 leaves it at 300.
    const Size area{std::max(background->getContentSize().width, width + margins), background->getContentSize().height};
    for (const char* part : {"SpriteBg", "Button"}) find<Node>(part)->setContentSize(area);
    Vec2 at = Rect{{}, background->getContentSize()}.middle() - Vec2{width / 2, 0};
    for (const auto& part : row) {
        // Anchored at its left edge, each part starts where the one before it ends.
        part->setAnchorPoint({0, 0.5f});
        part->setPosition(at);
        background->addChild(part);
        at.x += part->getContentSize().width;
    }
}
