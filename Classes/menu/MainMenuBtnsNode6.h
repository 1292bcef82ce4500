#pragma once

#include <functional>

#include "ui/base/CsbNode.h"
#include "ui/base/WithTipsDot.h"

// The large buttons of the main menu. A locked one is grey, and a tap shows how to unlock it.
class MainMenuBtnsNode6 : public CsbNode_autoLoad, public WithTipsDot {
public:
    using Callback = std::function<void()>;

    void initAfterLoadFromCsb() override;

    // Set these before the node enters the scene.
    void setMatchClickedCallback(Callback callback) { matchCallback = std::move(callback); }
    void setCupClickedCallback(Callback callback) { cupCallback = std::move(callback); }
    void setEquipClickedCallback(Callback callback) { equipCallback = std::move(callback); }
    void setVersusClickedCallback(Callback callback) { versusCallback = std::move(callback); }
    void setSkillClickedCallback(Callback callback) { skillCallback = std::move(callback); }
    void setGameLobbyClickedCallback(Callback callback) { gameLobbyCallback = std::move(callback); }

private:
    struct Lock {
        bool isOpen;
        const char* icon;  // while it is locked
        Callback showCondition;
    };
    void initButton(const char* name, const Callback& callback, const Lock& lock);
    void showEquipDot();
    void showFriendsDot();

    Callback matchCallback, cupCallback, equipCallback, versusCallback, skillCallback, gameLobbyCallback;
};
