#pragma once

#include "ui/base/BaseLayer.h"

class PlayerAnimate;
class Tips;
struct S2CRoles;

namespace ui {
class Button;
}

// The player names his figure and chooses its looks. They change at once, and are kept with the last button.
class SetCharacter : public BaseLayer {
public:
    static RefPtr<SetCharacter> create() { return make<SetCharacter>(); }
    bool init() override;
    void keyBackCallBack() override { goBack(); }

private:
    // Typed names go through the host's filter; without one there is only the look to choose.
    enum Step { WaitingForName, EnteringName, ChoosingLooks };

    void initFigure();
    void bindChoices();
    void bindChoice(Node* parent, const char* name, std::function<void(S2CRoles&)> choose);
    void dress();
    void enterName();
    void confirm();
    void checkName();
    void chooseLooks();
    void save();
    void goBack();

    // The buttons of what is chosen already are off.
    struct Choice {
        ui::Button* button;
        std::function<void(S2CRoles&)> choose;
    };

    RefPtr<PlayerAnimate> figure;
    RefPtr<Tips> answer;  // the figure's, to a name that it doesn't take
    std::vector<Choice> choices;
    Step step = WaitingForName;
};
