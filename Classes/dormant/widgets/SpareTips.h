#pragma once

#include "ui/dialogs/TipsNode.h"

// A tip that tells somebody when it is gone.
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
