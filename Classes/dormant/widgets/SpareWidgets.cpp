/*
 * Changes parts that already exist: the nodes of a tree, the buttons and text of a dialog, and the
 * state of a tip. Dialog parts are found by name and must be there. For tips, open() builds on
 * openThenLoop() and adds a timer, which closeInstantly() stops.
 */
#include "dormant/widgets/SpareWidgets.h"

#include "core/MultiLanguageUtils.h"
#include "core/SoundControl.h"
#include "engine/scene/Actions.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "ui/dialogs/PopUpLayerNew.h"
#include "ui/dialogs/Tips.h"
#include "ui/lists/WScrollView_raw.h"

void translateOnly(Node& node) {
    for (const RefPtr<Node>& child : node.getChildren()) {
        translateOnly(*child);
        const int id = SceneFile::getTextId(*child);
        // An id of 0 means no text to set; the children are done by then.
        if (id == 0) continue;
        if (auto* text = dynamic_cast<ui::Text*>(child.get())) text->setString(getStringWithId(id));
        if (auto* button = dynamic_cast<ui::Button*>(child.get())) button->setTitleText(getStringWithId(id));
    }
}

void setColorOfNode(Node& node, Color3B colour) {
    for (const RefPtr<Node>& child : node.getChildren()) {
        setColorOfNode(*child, colour);
        child->setColor(colour);
    }
}

bool isNodeVisible(const WScrollView_raw& list, const Node& node) {
    // The inverse brings the view into the container's coordinates, where the node's box is. With
    // the container moved by -300 in y, a view 400 high covers 300 to 700.
    const Rect seen = list.getContainer()->getTransform().inverse() * Rect{{}, list.getViewSize()};
    return node.getBoundingBox().intersects(seen);
}

// ---- A dialog

void hideYesAndNoBtns(const PopUpLayerNew& dialog) {
    for (const char* button : {"YES", "NO"}) dialog.find<Node>(button)->setVisible(false);
}

void displayCloseBtn(const PopUpLayerNew& dialog, bool shown) { dialog.find<Node>("CloseBtn")->setVisible(shown); }

void updateInfo(const PopUpLayerNew& dialog, const std::string& message) {
    dialog.find<ui::Text>("popupText")->setString(message);
}

// ---- A tip

bool openThenLoop(Tips& tip) {
    const std::string& playing = tip.getTipsNode()->getCurAnimation();
    // "ON" plays once and "Open" loops after it, so either one means that the tip is showing.
    if (playing == "ON" || playing == "Open") return false;
    SoundControl::sharedCenter()->myPlayEffect("Tips");
    tip.getTipsNode()->playThenLoop("ON", "Open");
    return true;
}

void open(Tips& tip) {
    if (!openThenLoop(tip)) return;
    // Drops a timer from an earlier opening, which could otherwise close the tip before its three
    // seconds are over.
    tip.stopAllActions();
    tip.runAction(act::sequence({act::delay(3), act::call([&tip] { tip.close(); })}));
}

void closeInstantly(Tips& tip) {
    constexpr int closed = 101;
    tip.stopAllActions();
    tip.getTipsNode()->stopAt(closed);
}
