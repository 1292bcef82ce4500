/*
 * Tests who receives a press of the back key: the newest handler whose screen still exists.
 * Handlers are pushed with a name and a screen and removed by screen, and one of them changes the
 * set while it runs.
 */
#include <gtest/gtest.h>

#include "core/KeyBackControl.h"
#include "engine/tree/Node.h"

TEST(KeyBack, NewestOpenScreenHandlesIt) {
    KeyBackControl keys;
    std::string calls;
    const auto handler = [&](const char* name) { return [&calls, name] { calls += name; }; };
    RefPtr<Node> menu = Node::create(), shop = Node::create(), dialog = Node::create();

    // A press without handlers must do nothing.
    keys.keyBackCalled();
    keys.pushKeyBackCallFunc("menu", handler("menu "), menu);
    keys.pushKeyBackCallFunc("shop", handler("shop "), shop);
    keys.pushKeyBackCallFunc("shop", handler("again "), shop);  // ignored
    keys.keyBackCalled();
    keys.keyBackCalled();
    keys.pushKeyBackCallFunc("shop", handler("dialog "), dialog);  // another screen with the same name, in front of it

    keys.popKeyBackCallFunc(shop);  // closes below the dialog
    // Removing a screen that has no handler left must not disturb the others.
    keys.popKeyBackCallFunc(shop);
    keys.keyBackCalled();
    dialog = nullptr;  // destroyed without removing its handler
    keys.keyBackCalled();
    EXPECT_EQ(calls, "shop shop dialog menu ");
}

TEST(KeyBack, HandlerMayReplaceItsOwnScreen) {
    KeyBackControl keys;
    std::string calls;
    RefPtr<Node> menu = Node::create(), shop = Node::create();
    keys.pushKeyBackCallFunc(
        "last",
        [&] {
            // Drops the running handler and its screen. The call must survive that, and the new
            // handler must wait for the next press.
            keys.clear();
            shop = nullptr;
            keys.pushKeyBackCallFunc(
                "new", [&] { calls += "new "; }, menu);
        },
        shop);
    keys.keyBackCalled();
    keys.keyBackCalled();
    EXPECT_EQ(calls, "new ");
}
