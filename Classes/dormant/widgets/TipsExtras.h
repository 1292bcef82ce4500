#pragma once

#include "ui/dialogs/Tips.h"
#include "ui/dialogs/TipsNode.h"

// Additions to Tips and TipsNode, the speech bubbles: further kinds, and functions to reopen and close a tip.

// A tip that uses one scene file for all styles.
class TipsAuto : public Tips {
public:
    static RefPtr<TipsAuto> create() { return make<TipsAuto>(); }

protected:
    std::string getFile() const override { return "ANM_Tips_auto.csb"; }
};

// Runs a callback when it is destroyed.
class TipsNodeWithCallback : public TipsNode {
public:
    static RefPtr<TipsNodeWithCallback> create() { return make<TipsNodeWithCallback>(); }
    ~TipsNodeWithCallback() override {
        if (onDestroyed) onDestroyed();
    }

    std::function<void()> onDestroyed;
};

// Shows a tip that explains the mark on the card of an orange item. It stays a child of the mark.
void showSpecialTips(Node& mark);

// Reopens a tip for three seconds. Does nothing if it is open already.
void open(Tips& tip);
// Reopens a tip until a call closes it. Returns false if it is open already.
bool openThenLoop(Tips& tip);
void closeInstantly(Tips& tip);
