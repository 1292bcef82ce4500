#pragma once

#include "ui/base/Height.h"

// What the menu offers somebody who has just come in, one thing after the other: gifts, packs, results. Each item opens
// its pop-up and passes on when that closes, or passes on at once.
class CheckPopUpItem_abstract {
public:
    virtual ~CheckPopUpItem_abstract() = default;
    virtual void doSomething() = 0;

protected:
    // The queue goes on when the pop-up is closed.
    template <class PopUp> void show(const RefPtr<PopUp>& popUp) {
        popUp->closeCallback = [this] { nextStep(); };
        openPopUp(popUp);
        Input::In().missTaps();  // a price may cover what he was reaching for
    }
    // Only as long as the menu is there for which the queue has begun.
    void nextStep();

private:
    friend class CheckPopUpItemMgr;
    CheckPopUpItem_abstract* next = nullptr;
};

class CheckPopUpItemMgr {
public:
    static void checkPopOrder();
};
