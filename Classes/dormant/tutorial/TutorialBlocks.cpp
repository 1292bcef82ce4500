/*
 * Builds the coach's bubble, the numbered pages and the overlay that lifts one node out of a
 * darkened screen. The overlay borrows its node: moveInNode takes it from its parent and remembers
 * its place, update keeps it and the tip at the matching spot on the screen, and moveBackToNode
 * returns it. The bubble's init creates the rows that insertTextLine fills.
 */
#include "dormant/tutorial/TutorialBlocks.h"

#include "core/MultiLanguageUtils.h"
#include "engine/tree/Sprite.h"
#include "engine/ui/Button.h"

// ---- The highlighted node

bool TutorialLayer::init() {
    if (!ModalLayer::init({0, 0, 0, 100})) return false;
    scheduleUpdate();
    return true;
}

Vec2 TutorialLayer::getWorldPosition() const {
    // If the original parent is gone, the node stays where it is.
    return originalParent ? originalParent->convertToWorldSpace(originalPosition) : node->getPosition();
}

void TutorialLayer::moveInNode(Node* newNode, int tipStyle, int textId) {
    // A node that is still borrowed goes back first, as there is room to remember just one.
    moveBackToNode();
    node = newNode;
    originalParent = node->getParent();
    originalPosition = node->getPosition();
    originalZOrder = node->getLocalZOrder();
    // `node` holds a reference, so the node survives the moment without a parent.
    originalParent->removeChild(node, false);
    addChild(node, 0);

    tip = Tips::create();
    tip->setTips(tipStyle, textId, true);
    addChild(tip, 2);
    const bool isAbove = tipStyle == Tips::Above || tipStyle == Tips::SpeechBubble;
    const float height = node->getContentSize().height / 2 - 10;
    setTipPos({0, isAbove ? height : -height});
    update(0);
}

void TutorialLayer::update(float) {
    if (!node) return;
    // Follows the original parent when that moves. The world position is used as a position in
    // this layer, so the layer must lie unscaled at the world's origin.
    node->setPosition(getWorldPosition());
    tip->setPosition(node->getPosition() + tipOffset);
}

void TutorialLayer::moveBackToNode() {
    if (!node) return;
    // Clearing `node` first makes update and a second call do nothing. `borrowed` keeps the node
    // alive until its parent has it again.
    const RefPtr<Node> borrowed = std::exchange(node, nullptr);
    removeChild(borrowed, false);
    borrowed->setPosition(originalPosition);
    borrowed->setGlobalZOrder(0);
    if (originalParent) originalParent->addChild(borrowed, originalZOrder);
    tip->removeFromParent();
    tip = nullptr;
}

// ---- The coach

bool TutorialNode::init(int bubble, Gesture gesture, int lineCount, bool mirrored) {
    if (!Node::init()) return false;
    const RefPtr<Sprite> background = Sprite::create("Tuto_Popup_" + std::to_string(bubble) + ".png");
    const Size size = background->getContentSize();
    const auto mirrorX = [&](float x) { return mirrored ? size.width - x : x; };
    setContentSize(size);
    setAnchorPoint({0.5f, 0.5f});
    background->setPosition({size.width / 2, size.height / 2});
    addChild(background);

    coach = LoadEffect::createAnimate("TUTO_Coach.csb");
    // Must be in the order of the Gesture enum, which is the index.
    constexpr const char* gestures[] = {"Stand", "Hey", "Here", "Go"};
    coach->playLoop(gestures[gesture]);
    coach->setPosition({mirrorX(70), 5});
    if (mirrored) coach->setScaleX(-1);
    addChild(coach);
    dot = LoadEffect::createAnimate("ANM_TutorialDot.csb");
    dot->playLoop("loop");
    dot->setPosition({mirrorX(size.width - 8), size.height - 8});
    addChild(dot);

    // The centre of the space beside the coach: a width of 600 gives 335, or 265 when mirrored.
    textX = mirrorX((size.width + 70) / 2);
    for (int i = 0; i < std::min(lineCount, 2); ++i) {
        const float shift = lineCount == 1 ? 0 : i == 0 ? 10 : -18;
        lines[i] = Node::create();
        lines[i]->setAnchorPoint({0.5f, 0.5f});
        lines[i]->setPosition({textX, size.height / 2 + shift});
        addChild(lines[i]);
    }
    return true;
}

void TutorialNode::insertTextLine(const std::string& text, Color3B colour, int fontSize, int line) {
    Node* const row = lines[line == 1 ? 0 : 1];
    // Text for a row that init didn't create, because of a smaller line count, is dropped.
    if (!row) return;
    const RefPtr<ui::Text> label = ui::Text::create(text, getFont(), float(fontSize));
    label->setTextColor(colour);
    label->setShadow(true);
    label->setAnchorPoint({0, 0});
    const Size before = row->getContentSize(), size = label->getContentSize();
    // The label starts at the row's right end: a row 100 wide puts a label of 40 at 100 and grows
    // to 140. Its centred anchor keeps the whole line centred.
    label->setPosition({before.width, 0});
    row->addChild(label);
    row->setContentSize({before.width + size.width, std::max(before.height, size.height)});
}

void TutorialNode::addNormalText(int textId) {
    const RefPtr<ui::Text> text = ui::Text::create();
    setTextWithLanguage(text, textId, 25);
    text->setTextColor(Color3B{87, 73, 50});
    text->setArea({getContentSize().width - 180, 0});
    text->setPosition({textX, getContentSize().height / 2});
    text->setAnchorPoint({0.5f, 0.5f});
    addChild(text);
}

void TutorialNode::setSmallMode(bool small) {
    if (small) dot->setPositionY(8);
    for (const RefPtr<Node>& line : lines) {
        if (line) line->setPositionX(getContentSize().width / 2);
    }
    coach->setVisible(false);
}

// ---- A page

bool TutorialStepLayer::init(int page) {
    if (!BaseLayer::init()) return false;
    initRootNode("TutorialStep" + std::to_string(page) + ".csb", true);
    onTap("Btn", [this] {
        // The layer stays for another 0.3 seconds after the box has collapsed, so a second tap
        // must not close it again.
        find<ui::Button>("Btn")->setEnabled(false);
        find<Node>("Box")->setScale(1, 0);
        after(0.3f, [this] { deleteSelf(); });
    });
    return true;
}

void TutorialStepLayer::deleteSelf() {
    // Keeps the layer alive to the end of this method, as onClosed or the removal may release the
    // last other reference.
    const RefPtr<TutorialStepLayer> kept = this;
    if (onClosed) onClosed();
    removeFromParent();
}
