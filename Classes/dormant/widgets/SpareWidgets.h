#pragma once

#include <string>

#include "engine/base/Geometry.h"

class Node;
class PopUpLayerNew;
class Tips;
class WScrollView_raw;

// More of what screens can do with the parts that they are made of.

// As handelWithFile() does it, but fonts and sizes stay as they are.
void translateOnly(Node& node);
// Tints all descendants of a node, but not the node itself.
void setColorOfNode(Node& node, Color3B colour);
// Whether something in the container of a list is in sight.
bool isNodeVisible(const WScrollView_raw& list, const Node& node);

// ---- A dialog that is open already
void hideYesAndNoBtns(const PopUpLayerNew& dialog);
void displayCloseBtn(const PopUpLayerNew& dialog, bool shown);
void updateInfo(const PopUpLayerNew& dialog, const std::string& message);

// ---- A tip that has said its words once
// For three seconds. One that is open stays as it is.
void open(Tips& tip);
// Until somebody closes it; false for one that is open.
bool openThenLoop(Tips& tip);
void closeInstantly(Tips& tip);
