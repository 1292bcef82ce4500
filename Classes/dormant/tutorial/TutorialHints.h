#pragma once

#include <functional>
#include <string>

class Node;
namespace ui {
class Button;
class Text;
class Widget;
}  // namespace ui

// Tutorial hints that the game doesn't show. Its own are in TutorialSystem and in the first match.

// Marks the tutorial as finished for this session only; the server doesn't store it.
void initOffLine();

// ---- Hints that darken everything except one node
// A tap on the chest advances the tutorial.
void maskChest(Node& chest);
// Highlights the card; only its button can be tapped.
void maskEquipWithCallBack(Node& card, Node& button, std::function<void()> onPressed);
// Points an exhausted player to the drinks. A tap also clicks the button.
void showPropTips(ui::Widget& button, std::function<void()> onPressed);

// Lays a copy of the button and its label, with this picture, over the screen until it is tapped.
void setButtonAndTextTop(Node& screen, const ui::Button& button, const std::string& picture, const ui::Text& label,
                         std::function<void()> onPressed);
