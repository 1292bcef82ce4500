#pragma once

#include "ui/base/BaseLayer.h"

class PlayerAnimate;
class Tips;
struct S2CRoles;

namespace ui {
class Button;
}

// The editor for the name and look of the player's figure. Choices show at once;
// confirming the last step saves them.
class SetCharacter : public BaseLayer {
public:
    static RefPtr<SetCharacter> create() { return make<SetCharacter>(); }
    bool init() override;
    void keyBackCallBack() override { goBack(); }

private:
    // The host's word filter checks names; without one, only the look can be changed.
    enum Step { WaitingForName, EnteringName, ChoosingLooks };

    void initFigure();
    void bindChoices();
    void bindChoice(Node* parent, const char* name, std::function<void(S2CRoles&)> choose);
    void refresh();
    void enterName();
    void confirm();
    void checkName();
    void chooseLooks();
    void save();
    void goBack();

    // The buttons of current choices are disabled.
    struct Choice {
        ui::Button* button;
        std::function<void(S2CRoles&)> choose;
    };

    RefPtr<PlayerAnimate> figure;
    RefPtr<Tips> nameTip;  // the figure's reply to a refused name
    std::vector<Choice> choices;
    Step step = WaitingForName;
};
