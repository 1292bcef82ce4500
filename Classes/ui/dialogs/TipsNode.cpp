#include "ui/dialogs/TipsNode.h"

#include <algorithm>

#include "core/MultiLanguageUtils.h"
#include "engine/ui/Text.h"
#include "ui/base/CommonUtils.h"
#include "ui/base/ZOrder.h"

void TipsNode::show(int textId) { show(getStringWithId(textId)); }

void TipsNode::show(const std::string& words) {
    Scene* const scene = Director::In().getRunningScene();
    if (!scene) return;
    const char* const name = "tipsNodeName";
    scene->removeChildByName(name);
    const RefPtr<TipsNode> tip = create();
    tip->initAfterLoadFromCsb({{words, {255, 169, 0}}});
    tip->setName(name);
    tip->setPosition(Rect{{}, Director::In().getWinSize()}.middle());
    openPopUp(tip, ZOrder::Tips);
}

void TipsNode::initAfterLoadFromCsb(const std::vector<TipsNodeTextConfig>& words) {
    initRootNode("Riruvudur/Animate/TipsNode.csb");
    auto* const sample = find<ui::Text>("TextContent");
    const float size = sample->getGivenFontSize();
    sample->removeFromParent();
    write(words, size);
    onTap("Button", [this] { removeFromParent(); });
    after(2, [this] { removeFromParent(); });
}

// Puts the words side by side and centres the row.
void TipsNode::write(const std::vector<TipsNodeTextConfig>& words, float height) {
    std::vector<RefPtr<ui::Text>> row;
    float width = 0;
    for (const auto& [text, colour] : words) {
        row.push_back(ui::Text::create());
        CommonUtils::localizeText(row.back(), text, int(height));
        row.back()->setTextColor(colour);
        width += row.back()->getContentSize().width;
    }
    constexpr float margins = 80;
    Node* const ground = find<Node>("SpriteBg");
    const Size area{std::max(ground->getContentSize().width, width + margins), ground->getContentSize().height};
    for (const char* part : {"SpriteBg", "Button"}) find<Node>(part)->setContentSize(area);
    Vec2 at = Rect{{}, ground->getContentSize()}.middle() - Vec2{width / 2, 0};
    for (const auto& word : row) {
        word->setAnchorPoint({0, 0.5f});
        word->setPosition(at);
        ground->addChild(word);
        at.x += word->getContentSize().width;
    }
}
