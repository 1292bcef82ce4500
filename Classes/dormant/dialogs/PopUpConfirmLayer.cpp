/*
 * Builds confirm dialogs from texts and a row of buttons or custom nodes. The create functions by
 * number and with a single callback lead to the one that takes strings and a list, which makes the
 * layer, fills in the texts and adds the buttons. createWithNodeVector starts from the same dialog
 * without buttons and puts its nodes in another panel. Buttons and nodes get the layer as their
 * delegate, so a tap comes back to it as an index.
 */
#include "dormant/dialogs/PopUpConfirmLayer.h"

#include "core/MultiLanguageUtils.h"
#include "engine/ui/Text.h"
#include "ui/base/CommonUtils.h"

namespace {

constexpr int textSize = 35;

// Only negative numbers mean no text; 0 is looked up like any other.
std::string textOrNothing(int id) { return id < 0 ? std::string() : getStringWithId(id); }

// Position of node i in a centred row of n, in steps from the centre.
float placeInRow(size_t i, size_t n) { return float(i) - float(n - 1) / 2; }

}  // namespace

RefPtr<PopUpConfirmLayer> PopUpConfirmLayer::create(const std::string& message, const std::string& title,
                                                    const Buttons& buttons) {
    const RefPtr<PopUpConfirmLayer> layer = make<PopUpConfirmLayer>();
    // Without a layer there are no nodes to fill, so the caller gets null and must check for it.
    if (!layer) return nullptr;
    layer->showTexts(message, title);
    layer->addButtons(buttons);
    return layer;
}

RefPtr<PopUpConfirmLayer> PopUpConfirmLayer::create(int messageId, int titleId, const Buttons& buttons) {
    return create(textOrNothing(messageId), textOrNothing(titleId), buttons);
}

RefPtr<PopUpConfirmLayer> PopUpConfirmLayer::create(const std::string& message, const std::string& title,
                                                    std::function<void(Ref*)> onOk) {
    // A tap on this button runs `onOk` first and then answers the dialog with 1.
    return create(message, title, Buttons{{.title = "OK", .clickCallback = std::move(onOk)}});
}

RefPtr<PopUpConfirmLayer> PopUpConfirmLayer::createWithNodeVector(int titleId, int messageId, int tipsId,
                                                                  const std::vector<PopUpConfirmNodeProtocol*>& nodes) {
    // Mind the order: this function takes the title before the message, create takes the message
    // first.
    const RefPtr<PopUpConfirmLayer> layer = create(messageId, titleId, {});
    if (!layer) return nullptr;
    auto* const tips = layer->find<ui::Text>("Txt_Tips");
    // init hides the note, so this is the place that shows it again.
    tips->setVisible(tipsId >= 0);
    CommonUtils::localizeText(tips, textOrNothing(tipsId), textSize);

    Node* const panel = layer->find<Node>("Center_Panel");
    const Size area = panel->getContentSize();
    for (size_t i = 0; i < nodes.size(); ++i) {
        // The interface doesn't derive from Node, hence the cast. An entry that is null or not a
        // Node is skipped but still counts in the row, which leaves a gap at its place.
        Node* const node = dynamic_cast<Node*>(nodes[i]);
        if (!node) continue;
        nodes[i]->setIndexAndDelegate(int(i) + 1, layer);
        // The step comes from the node's own size, so the row is even only if the nodes report
        // equal sizes. In a panel 600 wide, three nodes of width 100 and gap 20 have their
        // positions at 180, 300 and 420.
        const float step = nodes[i]->getNodeSize().width + nodes[i]->getGapWidth();
        panel->addChild(node);
        node->setPosition(
            {area.width / 2 + step * placeInRow(i, nodes.size()), area.height * nodes[i]->getHeightRatio()});
    }
    return layer;
}

bool PopUpConfirmLayer::init() {
    if (!Dialog::init("ResourcesV300/PopUpConfirm_v1.csb")) return false;
    find<ui::Text>("Txt_Tips")->setVisible(false);
    return true;
}

void PopUpConfirmLayer::showTexts(const std::string& message, const std::string& title) {
    CommonUtils::localizeText(find<ui::Text>("Txt_Title"), title, textSize);
    CommonUtils::localizeText(find<ui::Text>("popupText"), message, textSize);
}

void PopUpConfirmLayer::addButtons(const Buttons& buttons) {
    Node* const panel = find<Node>("PanelOfButtons");
    const Size area = panel->getContentSize();
    for (size_t i = 0; i < buttons.size(); ++i) {
        const PopUpConfirmInfo& info = buttons[i];
        const RefPtr<Node> node = SceneFile::load("ResourcesV300/ANIMATIONS/T/PopUpConfirmButton.csb");
        auto* const button = dynamic_cast<PopUpConfirmButton*>(node.get());
        // Skips a scene whose root isn't a PopUpConfirmButton. The indices of the other buttons
        // don't shift.
        if (!button) continue;
        button->initAfterLoadFromCsb(int(i) + 1, info, this);
        panel->addChild(button);
        // With the default width 126 and ratio 0.5 the step is 189, so two buttons are placed 94.5
        // to the left and right of the centre.
        const float step = info.width + info.width * info.gapRatio;
        button->setPosition({area.width / 2 + step * placeInRow(i, buttons.size()), area.height / 2});
    }
}
