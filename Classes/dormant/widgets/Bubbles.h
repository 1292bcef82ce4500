#pragma once

#include "ui/dialogs/Tips.h"
#include "ui/dialogs/TipsNode.h"

// More of tips: other bubbles, and what happens to one after it has said its words.

// With one bubble for all styles.
class TipsAuto : public Tips {
public:
    static RefPtr<TipsAuto> create() { return make<TipsAuto>(); }

protected:
    std::string getFile() const override { return "ANM_Tips_auto.csb"; }
};

// Tells somebody when it is gone.
class TipsNodeWithEnd : public TipsNode {
public:
    static RefPtr<TipsNodeWithEnd> create() { return make<TipsNodeWithEnd>(); }
    ~TipsNodeWithEnd() override {
        if (deallocCallback) deallocCallback();
    }

    std::function<void()> deallocCallback;
};

// What the mark on the card of an orange piece means. The mark keeps its bubble.
void showSpecialTips(Node& mark);

// Says it again, for three seconds. One that is open stays as it is.
void open(Tips& tip);
// Until somebody closes it; false for one that is open.
bool openThenLoop(Tips& tip);
void closeInstantly(Tips& tip);
