#pragma once

#include "ui/base/LoadEffect.h"

// A tip bubble that points at this node's position. A new tip replaces the old one.
class Tips : public Node {
public:
    static constexpr ZOrder zOrder = ZOrder::Tips;
    static RefPtr<Tips> create() { return make<Tips>(); }

    // Position or look of the bubble. The number is part of the scene file's name.
    enum Style : int { Above, Beside, Below, SpeechBubble };

    // `id` is that of a text. `delayed` opens the bubble a little later.
    void initNode(int style, bool delayed, float delay);  // keeps the text of the scene file
    void setTips(int style, int id, bool delayed);
    void setTips(int style, const std::string& text, bool delayed);
    void setTips(int style, int id, float openDelay, float closeDelay);  // both count from now
    void setTipsWithStay(int style, int id, bool delayed);               // opens at once in either case
    // These two open the bubble only if `delayed` is false.
    void setTipsWithAutoClose(int style, int id, float seconds, bool delayed);
    void setTipsWithAutoClose(int style, const std::string& text, float seconds, bool delayed);

    bool isOpen();
    void close();
    void closeAndDelete();

    // The bubble, which contains the text's node.
    LoadEffect* getTipsNode();

protected:
    virtual std::string getFile() const;

private:
    void show();
    void closeAfter(float seconds);
    void setText(const std::string& text);

    int style = 0;
    RefPtr<LoadEffect> tipsNode;
};
