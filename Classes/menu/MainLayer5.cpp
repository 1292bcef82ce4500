/*
 * Builds the main menu and moves between it and its pages. Most buttons, the counters and the menu
 * events lead to moveToSubMenu(), which plays a transition if needed and lets showPage() fill
 * `subLayer`; moveToMainMenu() goes the other way. The league, the cup and the pass are screens
 * laid over the menu by openOverMenu() instead. `currentMenu` and `isInTransition` guard both
 * routes, so that no move starts during another. The page requested at creation is only remembered
 * by init(); onEnter() and onEnterTransitionDidFinish() act on it.
 */
#include "menu/MainLayer5.h"

#include "NetSystem/connection/Batch.h"
#include "NetSystem/host/ADSdk.h"
#include "NetSystem/login/PrivacyCheckLayer.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "core/SoundControl.h"
#include "economy/chests/MenuChest.h"
#include "economy/league/SystemOpenConditionMgr.h"
#include "economy/league/UserProfileNode.h"
#include "economy/shop/MenuShop2021.h"
#include "engine/loop/Events.h"
#include "engine/loop/Input.h"
#include "gifts/Gift2021Layer.h"
#include "match/tutorial/TutorialSystem.h"
#include "menu/MainMenuBtnsNode6.h"
#include "menu/MenuEvent.h"
#include "menu/MenuPages.h"
#include "menu/PlayerSpineNode.h"
#include "menu/counters/UserTreasureNode.h"
#include "menu/entries/RightItemsContainerNode.h"
#include "menu/popups/CheckPopUpItemMgr.h"
#include "modes/cup2022/Cup2022ListLayer.h"
#include "modes/league/LeagueScreen.h"
#include "modes/pass/LevelPassBar.h"
#include "modes/pass/LevelsPassScreen.h"
#include "simulation/Global.h"
#include "ui/base/FlyingObjectsLayer.h"
#include "ui/base/Loading.h"

namespace {

// All three build the same class and differ only in the page that it opens on entry.
const Loading::Target menu(Loading::Menu, [] { return MainLayer5::create(MainLayer5::Main); });
const Loading::Target lobby(Loading::GameLobby, [] { return MainLayer5::create(MainLayer5::GameLobby); });
const Loading::Target cup(Loading::Cup, [] { return MainLayer5::create(MainLayer5::Cup2022); });

constexpr int openedFrame = 65;  // last frame of a page's transition

// Runs `onAgreed` once the player has agreed to the terms and the privacy policy.
void withConsent(const std::function<void()>& onAgreed) {
    // If the player has agreed before, the action runs right here. Otherwise the privacy layer
    // holds the callback and runs it after the agreement.
    if (PrivacyCheckLayer::checkPrivacyState(onAgreed)) onAgreed();
}

// Marks the lobby as visited, on the server: the tutorial no longer points at it.
void markLobbyVisited() {
    // The check saves a write to the server on each later visit.
    if (!store().getDataForKey(key::lobbyVisited)) store().setDataForKey(key::lobbyVisited, true);
}

}  // namespace

bool MainLayer5::init(EN_CURRENT_SHOWING_MENU menu) {
    if (!BaseLayer::init()) return false;
    Inst = this;
    menuAtEntry = menu;
    setTag(Loading::menuTag);
    initRootNode("MainLayer/MainLayer.csb", true);
    bindUI();
    play("StartMenu");
    return true;
}

// ---- Buttons and counters

void MainLayer5::bindUI() {
    // The members are looked up first, because the steps below rely on them: addChests(), for one,
    // needs `topLevel`.
    subLayer = find<Node>("subLayer");
    topLevel = find<Node>("HidePanelTopLevel");
    figure = find<PlayerSpineNode>("PlayerSpineNode");
    figure->setClickedCallback([this] { moveToSubMenu_equip(true); });
    onTap("BackBtn", [this] { moveToMainMenu(); });
    bindButtons();
    bindCounters();
    bindLevelPass();
    addChests();
    find<Node>("LeftNode")->addChild(LeftItemsContainerNode::create(*this));
    addOffers();
    animateNewRewards();
}

void MainLayer5::bindButtons() {
    auto* const buttons = find<MainMenuBtnsNode6>("MainMenuBtnsNode6");
    // Doesn't open a page itself, but returns a callback that will.
    const auto openPage = [this](EN_CURRENT_SHOWING_MENU menu) { return [this, menu] { moveToSubMenu(menu, true); }; };
    // The player may take a while to agree, and the menu may be gone by then; ifAlive() then drops
    // the call.
    buttons->setMatchClickedCallback([this] { withConsent(ifAlive(this, [this] { showLeague(); })); });
    buttons->setGameLobbyClickedCallback([this, lobby = openPage(GameLobby)] {
        // Before the consent, so the visit counts even if the player doesn't agree.
        markLobbyVisited();
        withConsent(ifAlive(this, lobby));
    });
    buttons->setCupClickedCallback([this] { openCup2022UI(false); });
    buttons->setEquipClickedCallback(openPage(Equipment));
    buttons->setVersusClickedCallback(openPage(Friends));
    buttons->setSkillClickedCallback(openPage(Skills));
}

void MainLayer5::bindCounters() {
    const auto bindCounter = [this](UserTreasureNode* counter, EN_SHOP2021_TYPE tab) {
        counter->setClickedCallback([this, tab] { moveToSubMenu_shop(tab, true); });
        counter->initAfterLoadFromCsb();
    };
    bindCounter(find<CoinsNode>("CoinsNode"), EN_SHOP2021_TYPE::Coins);
    bindCounter(find<DiamondsNode>("DiamondsNode"), EN_SHOP2021_TYPE::Diamonds);
    bindCounter(find<EnergyDrinkNode>("EnergyDrinkNode"), EN_SHOP2021_TYPE::Energy);
    bindCounter(find<SnsScoreNode>("SnsScoreNode"), EN_SHOP2021_TYPE::PkScore);

    auto* const profile = find<UserProfileNode>("UserProfileNode");
    profile->setClickedCallback([this] { moveToSubMenu(Profile, true); });
    profile->initAfterLoadFromCsb();
}

void MainLayer5::bindLevelPass() {
    Node* const tile = find<Node>("LevelPassNode");
    // Decided once, when the menu is built. While the pass is locked, nothing below is bound or
    // requested.
    tile->setVisible(SystemOpenConditionMgr::isOpenedByGameCnt_PassLevelSystem());
    if (!tile->isVisible()) return;
    const LevelPassBar bar(tile);
    // The lambda keeps its own copy of `bar`, which is local to this method.
    Events::In().listen(
        "LevelPassRefresh", [bar](void*) { bar.expRefreshFunc(); }, this);
    onTap(tile, "BtnLevelPass", [this] { openOverMenu(LevelsPassScreen::create()); });
    // The event only reports later changes, so the bar is filled once by hand.
    bar.expRefreshFunc();
    LevelsPass2021Layer::checkBuyRest([](bool) {});
}

// The chests span the whole window, their parent only its middle.
void MainLayer5::addChests() {
    chests = MenuChest::create();
    // Puts the chests at the window's left edge. With a parent 1000 wide in a window 1200 wide, x
    // is -100: the parent begins 100 to the right of that edge.
    chests->setPositionX((topLevel->getContentSize().width - Director::In().getWinSize().width) / 2);
    topLevel->addChild(chests);
}

// Moves the skin event into the row of offers, to leave no gap when there is no pack before it.
void MainLayer5::addOffers() {
    const RefPtr<RightItemsContainerNode> offers = RightItemsContainerNode::create();
    find<Node>("RightNode")->addChild(offers);
    // Holds a reference while the node has no parent; otherwise removing it could destroy it
    // before the row takes it.
    const RefPtr<Node> skinEvent = find<Node>("SkinGiftNode");
    skinEvent->removeFromParent();
    offers->createAndAddContainerLayOut(*skinEvent);
}

void MainLayer5::animateNewRewards() {
    FlyingObjectsMgr* const rewards = FlyingObjectsMgr::getInstance();
    // Collects the pending rewards of one kind: the getter returns their keys and fills in the
    // amount. Gives null if there is nothing valid to fly, so a layer is added only if at least
    // one kind remains.
    const auto createFlight = [&](auto getEntries, const char* counter) {
        auto config = std::make_shared<FlyingObjectAnimConfig>();
        config->target = find<Node>(counter);
        config->keys = (rewards->*getEntries)(config->amount);
        return config->isValid() ? config : nullptr;
    };
    using Rewards = FlyingObjectsMgr;
    const auto coins = createFlight(&Rewards::getAllShouldShowUIAnimKeysCollection_Coin, "CoinsNode");
    const auto diamonds = createFlight(&Rewards::getAllShouldShowUIAnimKeysCollection_Gem, "DiamondsNode");
    const auto trophies = createFlight(&Rewards::getAllShouldShowUIAnimKeysCollection_Rank, "UserProfileNode");
    if (coins || diamonds || trophies) addChild(FlyingObjectsLayer::create(coins, diamonds, trophies), 999);
}

// Opens a screen only from the main view and outside a transition; otherwise returns false and the
// screen is dropped. On success `topLevel` keeps it alive, so callers may pass a fresh object
// without storing it.
bool MainLayer5::openOverMenu(BaseLayer* screen) {
    if (isInTransition || currentMenu != Main) return false;
    TutorialSystem::In().clearBtnTips();
    topLevel->addChild(screen);
    screenOverMenu = screen;
    Input::In().ignoreSecondTap();  // a double click would spend coins or tickets
    return true;
}

void MainLayer5::showLeague() { openOverMenu(LeagueScreen::create()); }

// Marks the cup as visited, on the server, before it opens.
void MainLayer5::openCup2022UI(bool openDetail) {
    // Later visits open at once. The first one waits for the server, and if the save fails, the
    // cup stays closed until the next tap.
    if (store().getDataForKey(key::cupVisited)) return showCup(openDetail);
    store().setDataForKey(key::cupVisited, true, ifAlive(this, [this, openDetail](bool succeeded) {
                              if (succeeded) showCup(openDetail);
                          }));
}

void MainLayer5::showCup(bool openDetail) {
    // One cup screen at a time: the server's reply can come late, when another tap has already
    // opened it.
    if (Cup2022ListLayer::Inst) return;
    const RefPtr<Cup2022ListLayer> chapters = Cup2022ListLayer::create(false);
    chapters->SetCloseCallBack([this] { setTopItemsVisible(true); });
    // The top items are hidden only after this check. If the screen was refused, its close
    // callback wouldn't come to show them again.
    if (!openOverMenu(chapters)) return;
    setTopItemsVisible(false);
    if (openDetail) chapters->openDetailUI(Cup2022ListLayer::GetClickIndex());
}

void MainLayer5::ProtocolLeftItemsContainer_showShop() { moveToSubMenu_shop({}, true); }
void MainLayer5::ProtocolLeftItemsContainer_showNetRank() { moveToSubMenu(Leaderboards, true); }

// ---- Entering

void MainLayer5::onEnter() {
    BaseLayer::onEnter();
    SoundControl::sharedCenter()->myPlayBackgroundMusic(musicTrack, true);
    listenToMenuEvents(this, [this](MenuEvent event) { onMenuEvent(event); });
    // Returning to a page skips the menu and its transition.
    if (menuAtEntry == GameLobby) moveToSubMenu_gameLobby(false);
    if (menuAtEntry == Cup2022) openCup2022UI(true);
    // `openRooms` may be unset; the player then simply stays in the main view.
    if (menuAtEntry == Rooms && openRooms) openRooms(*this);
}

// Rewards that haven't flown in yet are dropped: the next menu's counters include them.
void MainLayer5::onExit() {
    FlyingObjectsMgr::getInstance()->clearAll();
    BaseLayer::onExit();
}

void MainLayer5::onEnterTransitionDidFinish() {
    BaseLayer::onEnterTransitionDidFinish();
    // On a direct return to a page, neither tutorial hints nor pop-ups are started, as they would
    // cover it.
    if (menuAtEntry == Main) {
        checkTutorialProgress();
        after(0.3f, [this] { checkDisplaySurface5_network(); });
    }
    // Handles a link that is already there; the listener below handles one that arrives while the
    // menu is open.
    checkDeepLink();
    Events::In().listen(
        "deepLinkResult", [](void*) { checkDeepLink(); }, this);
}

void MainLayer5::checkDisplaySurface5_network() {
    // Lives until the end of the method, so it spans the pop-up check as well as the write below.
    const Batch batch("CheckDisplaySurface5");
    CheckPopUpItemMgr::checkPopOrder();
    if (!store().getDataForKey(key::menuSeenToday)) store().setDataForKey(key::menuSeenToday, true);
}

void MainLayer5::onMenuEvent(MenuEvent event) {
    if (event == MenuEvent::GiftPacks) moveToSubMenu_shop(EN_SHOP2021_TYPE::GiftPacks, true);
    if (event == MenuEvent::Equipment) moveToSubMenu_equip(true);
    if (event == MenuEvent::GameLobby) moveToSubMenu_gameLobby(true);
}

// Back closes the page. If none is open, the host decides whether to exit.
void MainLayer5::keyBackCallBack() { currentMenu == Main ? ADSdk::getInstance()->onExit() : moveToMainMenu(); }

// ---- Pages

void MainLayer5::moveToSubMenu_shop(EN_SHOP2021_TYPE type, bool animate) {
    // Gift packs are a pop-up, not a page: `currentMenu` and `shopTab` stay as they are.
    if (type == EN_SHOP2021_TYPE::GiftPacks) {
        openPopUp(Gift2021Layer::create(Gift2021Layer::IAPPack));
        return;
    }
    shopTab = type;
    const auto& open = subLayer->getChildren();
    auto* const shop = open.empty() ? nullptr : dynamic_cast<MenuShop2021*>(open.front().get());
    // A shop that is already open must be scrolled here, since moveToSubMenu() returns early for
    // the current page and wouldn't build a new one.
    if (shop) shop->scrollTo(type);
    moveToSubMenu(Shop, animate);
}

void MainLayer5::moveToSubMenu(EN_CURRENT_SHOWING_MENU menu, bool animate) {
    const MenuPage* const page = MenuPage::find(menu);
    // Ignores menus without a page, and calls during a transition.
    if (isInTransition || !page) return;
    TutorialSystem::In().clearBtnTips();
    if (screenOverMenu) screenOverMenu->leave();
    chests->clickedBlankArea();
    find<Node>("maskForSubLayer")->setVisible(page->isDarkened);
    setTopItemsVisible(true);
    // Only now, so that asking for the page that is already open still clears hints, folds the
    // chests and restores the top items.
    if (menu == currentMenu) return;

    const bool isPageOpen = currentMenu != Main;
    // Set before the transition ends: from here on openOverMenu() refuses screens, and Back means
    // leaving the page.
    currentMenu = menu;
    // From one page to another, the content is swapped without a transition, because the menu is
    // already in its opened state.
    if (isPageOpen) return showPage(*page);
    if (!animate) {
        figure->moveToSubMenu_AtTheLastFrame();
        // Jumps to the state in which the animated way ends, so that both leave the menu looking
        // the same.
        timeline->gotoFrameAndPause(openedFrame);
        return showPage(*page);
    }
    figure->moveToSubMenu_BeforeStart();
    // The content is built only in the last frame, once the figure has reached its place.
    transit("TransitionTo1", [this, page] {
        figure->moveToSubMenu_AtTheLastFrame();
        showPage(*page);
    });
}

void MainLayer5::showPage(const MenuPage& page) {
    // The old page goes first. If the new one can't be created, the area stays empty and the
    // figure keeps its visibility.
    subLayer->removeAllChildren();
    const RefPtr<BaseLayer> content = page.create(*this);
    if (!content) return;
    content->setBackEnabled(false);  // the menu handles Back
    subLayer->addChild(content);
    setPlayerVisible(page.showsFigure);
}

void MainLayer5::moveToMainMenu() {
    if (isInTransition || currentMenu == Main) return;
    TutorialSystem& tutorial = TutorialSystem::In();
    tutorial.clearBtnTips();
    // Leaving the page skips the tutorial's step to wear something.
    if (currentMenu == Equipment && tutorial.isNeedEquipTutorial()) tutorial.nextStep();
    // After the check above, which needs to know the page being left.
    currentMenu = Main;
    Input::In().ignoreTaps();  // they would hit the page while it fades out
    setTopItemsVisible(true);
    setPlayerVisible(true);
    figure->moveToMainMenu_BeforeStart();
    // The old content stays until the last frame, as it is still visible while it fades. The
    // tutorial's hints wait as well, so that they point at buttons in their final places.
    transit("TransitionTo2", [this] {
        find<Node>("maskForSubLayer")->setVisible(false);
        figure->moveToMainMenu_AtTheLastFrame();
        subLayer->removeAllChildren();
        checkTutorialProgress();
    });
}

void MainLayer5::transit(const char* animation, std::function<void()> onFinished) {
    isInTransition = true;
    timeline->setLastFrameCallback([this, onFinished = std::move(onFinished)] {
        // Cleared before `onFinished` runs; otherwise whatever that callback opens would be
        // refused as if the transition were still going on.
        isInTransition = false;
        onFinished();
    });
    play(animation);
}

void MainLayer5::setTopItemsVisible(bool shown) {
    for (const char* item : {"TopItemsPanel", "UserProfileNode", "SettingNode"}) find<Node>(item)->setVisible(shown);
}

void MainLayer5::setPlayerVisible(bool shown) { figure->setVisible(shown); }
