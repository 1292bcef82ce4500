#pragma once

#include "ui/base/BaseLayer.h"
#include "ui/base/LoadEffect.h"
#include "ui/base/ModalLayer.h"
#include "ui/dialogs/Tips.h"

// Parts for lessons outside of the match, which has its own (match/tutorial).

// Darkens the screen but for one node, which it borrows from there, and hangs a tip beside it.
class TutorialLayer : public ModalLayer {
public:
    static RefPtr<TutorialLayer> create() { return make<TutorialLayer>(); }
    bool init() override;
    void update(float) override;

    void moveInNode(Node* newNode, int tipStyle, int textId);
    void setTipPos(Vec2 offset) { tipOffset = offset; }
    void moveBackToNode();

private:
    // Where the node would stand now.
    Vec2 getWorldPosition() const;

    RefPtr<Node> node;
    WeakPtr<Node> home;
    Vec2 place;  // at home
    int z = 0;
    RefPtr<Tips> tip;
    Vec2 tipOffset;
};

// The coach with his speech bubble.
class TutorialNode : public Node {
public:
    enum Gesture { Stand, Hey, Here, Go };

    static RefPtr<TutorialNode> create(int popup, Gesture gesture, int lines, bool mirrored) {
        return make<TutorialNode>(popup, gesture, lines, mirrored);
    }
    using Node::init;
    bool init(int popup, Gesture gesture, int lines, bool mirrored);

    // Behind what the line, 1 or 2, says already.
    void insertTextLine(const std::string& text, Color3B colour, int fontSize, int line);
    void addNormalText(int textId);
    // The bubble alone.
    void setSmallMode(bool small);

private:
    RefPtr<LoadEffect> coach, dot;
    RefPtr<Node> lines[2];
    float textX = 0;
};

// One of the numbered pages that explain something.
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
