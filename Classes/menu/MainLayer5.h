#pragma once

#include "menu/entries/LeftItemsContainerNode.h"
#include "ui/base/BaseLayer.h"

class MenuChest;
class PlayerSpineNode;
struct MenuPage;
enum class EN_SHOP2021_TYPE : int;
enum class MenuEvent : int;

// The main menu: the player's figure, buttons to all features, and room for one page at a time, for which the figure
// walks aside.
class MainLayer5 : public BaseLayer, public Protocol_LeftItemsContainer {
public:
    enum EN_CURRENT_SHOWING_MENU : int {
        Main,
        Profile,
        Shop,
        Equipment = 5,
        GameLobby,
        Rooms,  // only for create()
        Friends,
        Leaderboards,
        Cup2022,  // only for create()
        Skills
    };

    // Opens the menu with this page.
    static RefPtr<MainLayer5> create(EN_CURRENT_SHOWING_MENU menu) { return make<MainLayer5>(menu); }
    using BaseLayer::init;
    bool init(EN_CURRENT_SHOWING_MENU menu);
    void onEnter() override;
    void onEnterTransitionDidFinish() override;
    void onExit() override;
    void keyBackCallBack() override;

    // The newest menu; null when there is none.
    static inline WeakPtr<MainLayer5> Inst;
    // Called when a menu created with Rooms enters the scene. Higher-level code registers it.
    static inline void (*openRooms)(MainLayer5& menu) = nullptr;

    // ---- Pages
    void moveToSubMenu(EN_CURRENT_SHOWING_MENU menu, bool animate);
    void moveToSubMenu_shop(EN_SHOP2021_TYPE type, bool animate);
    void moveToSubMenu_gameLobby(bool animate) { moveToSubMenu(GameLobby, animate); }
    void moveToSubMenu_equip(bool animate) { moveToSubMenu(Equipment, animate); }
    void moveToMainMenu();
    // Opens the cup's chapters over the menu; with `openDetail` also the one that the player tapped last.
    void openCup2022UI(bool openDetail);
    void showBackBtnTutorial();

    // ---- For the pages
    PlayerSpineNode* getFigure() const { return figure; }
    EN_SHOP2021_TYPE getShopTab() const { return shopTab; }  // that the shop opens with
    void setTopItemsVisible(bool shown);
    void setPlayerVisible(bool shown);

    // ---- Deep links
    static std::string urlParams(const std::string& url, const std::string& name);
    static void checkDeepLink();

    void ProtocolLeftItemsContainer_showShop() override;
    void ProtocolLeftItemsContainer_showNetRank() override;

private:
    void bindUI();
    void bindButtons();
    void bindCounters();
    void bindLevelPass();
    void addChests();
    void addOffers();
    void animateNewRewards();
    // Opens a screen over the menu. False if a page is open, opening or closing.
    bool openOverMenu(BaseLayer* screen);
    void showLeague();
    void showCup(bool openDetail);
    void onMenuEvent(MenuEvent event);
    void checkDisplaySurface5_network();
    void checkTutorialProgress();
    void showNewMode();
    void showPage(const MenuPage& page);
    // Plays a transition, during which no other page opens or closes.
    void transit(const char* animation, std::function<void()> onFinished);

    PlayerSpineNode* figure = nullptr;
    RefPtr<MenuChest> chests;
    Node* subLayer = nullptr;
    Node* topLevel = nullptr;
    WeakPtr<BaseLayer> screenOverMenu;
    EN_CURRENT_SHOWING_MENU currentMenu = Main, menuAtEntry = Main;
    EN_SHOP2021_TYPE shopTab{};
    bool isInTransition = false;
};
