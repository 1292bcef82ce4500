#pragma once

#include <functional>
#include <string>

class Node;
namespace ui {
class Button;
class Text;
class Widget;
}  // namespace ui

// More ways to show a newcomer something, beside those of TutorialSystem and of his first match.

// He knows it all, as far as this device is concerned.
void initOffLine();

// ---- All is dark but one thing
// Whoever touches the chest is one step further.
void maskChest(Node& chest);
// The card is lit, and its button takes the touch.
void maskEquipWithCallBack(Node& card, Node& button, std::function<void()> pressed);
// What can be done about exhaustion. The touch presses the button as well.
void showPropTips(ui::Widget& button, std::function<void()> pressed);

// A copy of the button and its label, with this picture, lies over the screen until it is pressed.
void setButtonAndTextTop(Node& screen, const ui::Button& button, const std::string& picture, const ui::Text& label,
                         std::function<void()> pressed);
