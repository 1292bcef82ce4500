/*
 * Finds parts of a PopUpLayerNew by name, then hides, shows or rewrites them. The names must match
 * the nodes of the dialog's scene, because the results of the lookups are used without a check.
 */
#pragma once

#include "engine/ui/Text.h"
#include "ui/dialogs/PopUpLayerNew.h"

// Functions that change an open dialog.

inline void hideYesAndNoBtns(const PopUpLayerNew& dialog) {
    for (const char* button : {"YES", "NO"}) dialog.find<Node>(button)->setVisible(false);
}
inline void displayCloseBtn(const PopUpLayerNew& dialog, bool shown) {
    dialog.find<Node>("CloseBtn")->setVisible(shown);
}
inline void updateInfo(const PopUpLayerNew& dialog, const std::string& message) {
    dialog.find<ui::Text>("popupText")->setString(message);
}
