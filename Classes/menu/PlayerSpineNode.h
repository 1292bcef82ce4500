#pragma once

#include <functional>

#include "simulation/avatar/PlayerAnimate.h"
#include "ui/base/CsbNode.h"

// The player's figure in the menu, with its current equipment. It walks aside when a page opens, and back.
class PlayerSpineNode : public CsbNode_autoLoad {
public:
    void initAfterLoadFromCsb() override;

    void setClickedCallback(std::function<void()> callback) { clickedCallback = std::move(callback); }
    PlayerAnimate* getPlayerAnimate() const { return figure; }

    void moveToSubMenu_BeforeStart() { walk(1); }
    void moveToSubMenu_AtTheLastFrame() { stand(); }
    void moveToMainMenu_BeforeStart() { walk(-1); }
    void moveToMainMenu_AtTheLastFrame() { stand(); }

private:
    void initPlayerAnimation();
    void btnClicked();
    void walk(float direction);
    void stand();
    void playSfx_characterMove();

    std::function<void()> clickedCallback;
    RefPtr<PlayerAnimate> figure;
};
