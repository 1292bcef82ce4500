#pragma once

#include "ui/base/BaseLayer.h"
#include "ui/base/LoadEffect.h"
#include "ui/base/ModalLayer.h"
#include "ui/dialogs/Tips.h"

// Tutorial elements outside of a match. Those of a match are in match/tutorial.

// Darkens the screen except for one node, which it reparents to itself, and shows a tip beside it.
class TutorialLayer : public ModalLayer {
public:
    static RefPtr<TutorialLayer> create() { return make<TutorialLayer>(); }
    bool init() override;
    void update(float) override;

    void moveInNode(Node* newNode, int tipStyle, int textId);
    void setTipPos(Vec2 offset) { tipOffset = offset; }
    void moveBackToNode();

private:
    // Position that the node would have in its original parent, in world coordinates.
    Vec2 getWorldPosition() const;

    RefPtr<Node> node;
    WeakPtr<Node> originalParent;
    Vec2 originalPosition;  // position in `originalParent`
    int originalZOrder = 0;
    RefPtr<Tips> tip;
    Vec2 tipOffset;
};

// The coach with his speech bubble.
class TutorialNode : public Node {
public:
    enum Gesture { Stand, Hey, Here, Go };

    // `bubble` is the number of the speech bubble's picture.
    static RefPtr<TutorialNode> create(int bubble, Gesture gesture, int lines, bool mirrored) {
        return make<TutorialNode>(bubble, gesture, lines, mirrored);
    }
    using Node::init;
    bool init(int bubble, Gesture gesture, int lines, bool mirrored);

    // Appends to the text of this line, 1 or 2.
    void insertTextLine(const std::string& text, Color3B colour, int fontSize, int line);
    void addNormalText(int textId);
    // Hides the coach and centres the text lines. `small` also moves the dot to the bottom.
    void setSmallMode(bool small);

private:
    RefPtr<LoadEffect> coach, dot;
    RefPtr<Node> lines[2];
    float textX = 0;
};

// A tutorial page, loaded by its number.
class TutorialStepLayer : public BaseLayer {
public:
    static RefPtr<TutorialStepLayer> create(int page) { return make<TutorialStepLayer>(page); }
    using BaseLayer::init;
    bool init(int page);
    void keyBackCallBack() override { find<ui::Widget>("Btn")->click(); }

    std::function<void()> onClosed;

private:
    void deleteSelf();
};
