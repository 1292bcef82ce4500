#pragma once

#include "ui/base/BaseLayer.h"

class PlayerAnimate;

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
    // A row of buttons of which the chosen one is off.
    void bindChoice(Node* parent, std::vector<std::string> values, std::string chosen,
                    std::function<void(const std::string&)> choose);
    void dress();
    void enterName();
    void confirm();
    void checkName();
    void chooseLooks();
    void save();
    void goBack();

    RefPtr<PlayerAnimate> figure;
    Step step = WaitingForName;
};
