#pragma once

#include "ui/base/LoadEffect.h"

// A tip bubble that points at the place of this node. It shows one tip at a time: a new one takes the place of the old.
class Tips : public Node {
public:
    static constexpr Height height = Height::Tips;
    static RefPtr<Tips> create() { return make<Tips>(); }

    // Where the bubble hangs. Each style has a scene file of this number; SayAbove is for what a figure says.
    enum Style : int { Above, Beside, Below, SayAbove };

    // `id` is the number of the text. What is delayed opens a little later.
    void initNode(int style, bool delayed, float delay);  // keeps the text of the scene file
    void setTips(int style, int id, bool delayed);
    void setTips(int style, const std::string& text, bool delayed);
    void setTips(int style, int id, float openDelay, float closeDelay);  // both from now on
    void setTipsWithStay(int style, int id, bool delayed);
    void setTipsWithAutoClose(int style, int id, float seconds, bool delayed);
    void setTipsWithAutoClose(int style, const std::string& text, float seconds, bool delayed);

    bool isOpen();
    void close();
    void closeAndDelete();

    // The bubble, in whose tree the text can be found.
    LoadEffect* getTipsNode();

protected:
    virtual std::string getFile() const;

private:
    void show();
    void closeAfter(float seconds);
    void say(const std::string& text);

    int style = 0;
    RefPtr<LoadEffect> tipsNode;
};
