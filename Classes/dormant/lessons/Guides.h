#pragma once

#include <functional>
#include <string>

class Node;
namespace ui {
class Button;
class Text;
class Widget;
}  // namespace ui

// Tutorial hints in addition to those of TutorialSystem and of the first match.

// Marks the tutorial as finished for this session, without telling the server.
void initOffLine();

// ---- Hints that darken everything except one node
// A tap on the chest advances the tutorial.
void maskChest(Node& chest);
// Highlights the card; only its button can be tapped.
void maskEquipWithCallBack(Node& card, Node& button, std::function<void()> pressed);
// Points an exhausted player to the drinks. A tap also clicks the button.
void showPropTips(ui::Widget& button, std::function<void()> pressed);

// Lays a copy of the button and its label, with this picture, over the screen until it is tapped.
void setButtonAndTextTop(Node& screen, const ui::Button& button, const std::string& picture, const ui::Text& label,
                         std::function<void()> pressed);
