#pragma once

#include "ui/base/ZOrder.h"

// The pop-ups that open one after the other when the main menu appears: gifts, packs, results. Each item opens its
// pop-up and calls nextStep when that closes, or at once if there is nothing to show.
class CheckPopUpItem_abstract {
public:
    virtual ~CheckPopUpItem_abstract() = default;
    virtual void doSomething() = 0;

protected:
    // Opens a pop-up; the queue continues when it is closed.
    template <class PopUp> void show(const RefPtr<PopUp>& popUp) {
        popUp->closeCallback = [this] { nextStep(); };
        opened = openPopUp(popUp);
        Input::In().ignoreTaps();  // the pop-up may open under the player's finger
    }
    // Does nothing once the menu is gone for which the queue was started.
    void nextStep();

private:
    friend class CheckPopUpItemMgr;
    CheckPopUpItem_abstract* next = nullptr;
    static inline WeakPtr<Node> opened;  // the queue's latest pop-up
};

class CheckPopUpItemMgr {
public:
    static void checkPopOrder();
};
