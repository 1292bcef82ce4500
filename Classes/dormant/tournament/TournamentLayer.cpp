/*
 * Builds the tournament screen from the entrants and their scores, and leads on to the next match
 * or to the reward. On opening, it draws a tournament if there is none, then fills the group
 * tables and the bracket. While the player is still in, the play button prepares the next
 * opponent; once the tournament is over or given up, gameOverShowReward takes over, and the exit
 * button appears after Tournament::end has answered.
 */
#include "dormant/tournament/TournamentLayer.h"

#include "NetSystem/login/PlayerName.h"
#include "core/Helpers.h"
#include "core/MultiLanguageUtils.h"
#include "dormant/dialogs/SmallPopUp.h"
#include "dormant/tournament/Tournament.h"
#include "economy/chests/OpenChestUtils.h"
#include "economy/league/League2021Layer.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "kit/KeyValueStore.h"
#include "match/CaculateTools.h"
#include "match/PlayGroundMgr.h"
#include "match/hud/GameModeAni.h"
#include "simulation/Global.h"
#include "ui/base/CommonUtils.h"
#include "ui/base/LoadEffect.h"
#include "ui/base/Loading.h"
#include "ui/dialogs/Tips.h"

using namespace tournament;

namespace {

constexpr const char* ownRowPicture = "Riruvudur/GameUI/Info-Bar-blue.png";
constexpr const char* loserRowPicture = "Riruvudur/GameUI/Info-Bar-red.png";
// A slot's name is one of these plus a number from 1. The index is the round minus groupRounds, so
// round 4 uses "Quarteridname_".
constexpr const char* slotNames[] = {"idname_", "Quarteridname_", "Semiidname_", "Finalidname_"};  // by round

void backToMain() { Loading::fadeTo(Loading::GameLobby); }

std::string nameOf(int entrant) {
    return entrant == 0 ? getOwnName() : Tournament::In().getEntrants()[size_t(entrant)].name;
}

// Fills in the table of a group, titled with its letter.
void fillGroup(Node* table, int group) {
    const Entrants& all = Tournament::In().getEntrants();
    BaseNode::find<ui::Text>(table, "titleText")->setString(getStringWithId(text::group) + " " + char('A' + group));
    int row = 0;
    for (const int entrant : rankGroup(all, group)) {
        Node* const node = BaseNode::find<Node>(table, "idname_" + std::to_string(++row));
        const PlayerInfo& info = all[size_t(entrant)];
        BaseNode::find<ui::Text>(node, "RANK")->setString(std::to_string(info.rank));
        CommonUtils::showInOneLine(*BaseNode::find<ui::Text>(node, "idnametext"), nameOf(entrant), 256);
        BaseNode::find<ui::Text>(node, "scoretext")->setString(std::to_string(getGroupPoints(info)));
        if (entrant == 0) node->setPicture(ownRowPicture);
    }
}

}  // namespace

bool TournamentLayer::init() {
    if (!BaseLayer::init()) return false;
    initRootNode("Tournament/TournamentLayer.csb", true);
    find<Node>("backgroundSp")->setPicture(PlayGroundMgr::getPrepareAndSummaryPlayGroundFileName());
    quitMenu = LoadEffect::createAnimate("QuitBtn.csb");
    quitMenu->play("Standby");
    find<Node>("quiteNode")->addChild(quitMenu);
    bindButton(quitMenu, "BackBtn", [this] { toggleQuitMenu(); });
    bindButton(quitMenu, "QuitBtn", [this] { forceGameOver(); });
    bindButton(quitMenu, "SaveBtn", backToMain);
    bindButton(rootNode, "SwitchBtn", [this] { showKnockout(!isKnockout); });
    bindButton(rootNode, "playBtn", [this] {
        find<ui::Button>("playBtn")->setEnabled(false);
        Tournament::In().prepareOpponent();
        openPopUp(GameModeAni::create());
    });

    Tournament& current = Tournament::In();
    // Drawing and simulating must come before the tables and the bracket are filled: rankGroup and
    // getPairs work from the entrants and scores that these calls complete.
    if (!current.isDrawn()) current.draw();
    current.checkForContinue();
    initGroupState();
    showBracket();
    const int round = Global::In().tournamentRound;
    // The bracket opens first only if the player got through the groups; getPrize is 0 for one who
    // didn't.
    showKnockout(round >= groupRounds && getPrize(current.getEntrants(), round) > 0);
    if (round == 0) showDraw();
    if (current.isOver()) {
        gameOverShowReward();
    } else if (round == groupRounds) {
        addChild(SmallPopUp::create(6), 99);
    }
    return true;
}

void TournamentLayer::bindButton(Node* parent, const char* name, std::function<void()> onPressed) {
    auto* const button = find<ui::Button>(parent, name);
    enableButtonScaleAct(button, 0.1f);
    onTap(*button, std::move(onPressed));
}

// While the quit menu is there, the back key toggles it. After gameOverShowReward has hidden the
// menu, the key presses the play button, which showExitButton turns into the exit. Until then that
// button is invisible, so the key does nothing while a reward is still to be claimed.
void TournamentLayer::keyBackCallBack() {
    const bool isOver = !find<Node>("quiteNode")->isVisible();
    auto* const button = isOver ? find<ui::Button>("playBtn") : find<ui::Button>(quitMenu, "BackBtn");
    if (button->isVisible()) button->click();
}

void TournamentLayer::toggleQuitMenu() {
    isQuitMenuOpen = !isQuitMenuOpen;
    quitMenu->play(isQuitMenuOpen ? "Select" : "Standby");
    const std::string look = isQuitMenuOpen ? "Riruvudur/MainLayer/Images/Buy-Button_OFF.png"
                                            : "Riruvudur/MainLayer/Images/Buy-Button_RED.png";
    find<ui::Button>(quitMenu, "BackBtn")->setPictures(look, look);
}

// ---- Groups and knockout

void TournamentLayer::showKnockout(bool on) {
    isKnockout = on;
    play(on ? "knockout" : "group", true);
}

void TournamentLayer::showDraw() {
    constexpr int belowTitle = 5;  // a style with its own scene file
    // Read before the flag is set below: the first time, an extra pop-up appears and the tip gets
    // 8 instead of 5 as its duration.
    const bool isFirst = !KeyValueStore::getBool("tournamentTipsShowed");
    if (isFirst) addChild(SmallPopUp::create(13), 99);
    KeyValueStore::set("tournamentTipsShowed", true);
    const RefPtr<Tips> tip = Tips::create();
    tip->setPosition({0, 40});
    tip->setTipsWithAutoClose(belowTitle, text::drawIsOut, isFirst ? 8 : 5, false);
    find<Node>("Group0")->addChild(tip);  // the player's group
}

void TournamentLayer::initGroupState() {
    constexpr int inRow = 4;
    for (int group = 0; group < entrants / groupSize; ++group) {
        const RefPtr<LoadEffect> table = LoadEffect::createAnimate("GroupNode.csb");
        const bool isUpper = group < inRow;
        // Groups 0 to 3 stand in the upper row at x 250, 700, 1150 and 1600, groups 4 to 7 below
        // them.
        table->setPosition({250 + 450 * float(group % inRow), getContentSize().height / 2 + (isUpper ? 175 : -75)});
        // showDraw finds the player's table by this name, so the tables must exist before it runs.
        table->setName("Group" + std::to_string(group));
        table->play("init");
        fillGroup(table, group);
        // The z-order falls from 8 for group 0 to 1 for group 7, which keeps the tip on the
        // player's table above its neighbours.
        find<ui::ScrollView>("ScrollView")->addChild(table, 2 * inRow - group);
    }
}

void TournamentLayer::showBracket() {
    for (int round = groupRounds; round < rounds; ++round) initKnockoutNode(round);
}

// Rounds after the next one stay empty, as their players aren't known yet.
void TournamentLayer::initKnockoutNode(int round) {
    Node* const knockout = find<Node>("ScrollViewKnock");
    const size_t count = 8 >> (round - groupRounds);
    const bool isKnown = round <= Global::In().tournamentRound;
    // A round that isn't known yet gets 8, 4, 2 or 1 pairs of -1, which fillSlot shows as empty
    // slots. Calling getPairs for it would name winners from scores that are still 0.
    const std::vector<Pair> pairs =
        isKnown ? getPairs(Tournament::In().getEntrants(), round) : std::vector<Pair>(count, {-1, -1});
    for (size_t i = 0; i < 2 * count; ++i) {
        Node* const slot = find<Node>(knockout, slotNames[round - groupRounds] + std::to_string(i + 1));
        // Two consecutive slots form a pair: i = 5, the slot numbered 6, shows the second entrant
        // of pair 2, with the first as the enemy.
        const Pair& pair = pairs[i / 2];
        fillSlot(slot, pair[i % 2], pair[1 - i % 2], round);
    }
}

void TournamentLayer::fillSlot(Node* slot, int entrant, int enemy, int round) {
    auto* const score = find<ui::Text>(slot, "scoreText");
    CommonUtils::showInOneLine(*find<ui::Text>(slot, "idnametext"), entrant < 0 ? "" : nameOf(entrant), 140);
    score->setString("");
    if (entrant < 0) return;
    const auto scoreOf = [round](int one) {
        return Tournament::In().getEntrants()[size_t(one)].scoreRounds[size_t(round)];
    };
    score->setString(std::to_string(scoreOf(entrant)));
    if (entrant == 0) {
        slot->setPicture(ownRowPicture);
        // Centres the player's slot. showBracket goes through the rounds in ascending order, so
        // the view ends up at the latest round that the player has reached.
        scrollKnockout(getContentSize().width / 2 - slot->getPosition().x);
    } else if (scoreOf(entrant) < scoreOf(enemy)) {
        // Equal scores, as before the match is played, mark nobody as the loser. The player's own
        // slot stays blue even after a defeat.
        slot->setPicture(loserRowPicture);
    }
}

void TournamentLayer::scrollKnockout(float x) {
    auto* const knockout = find<ui::ScrollView>("ScrollViewKnock");
    knockout->setInnerContainerPosition({x, knockout->getInnerContainerPosition().y});
}

// ---- Result and reward

// Before the first match, the tournament ends without a result.
void TournamentLayer::forceGameOver() {
    // After at least one match, giving up leads to the same result screen as a finished
    // tournament, including the chest if there is a prize.
    if (Global::In().tournamentRound > 0) return gameOverShowReward();
    find<Node>("quiteNode")->setVisible(false);
    Tournament::In().end([](bool) { backToMain(); });
}

void TournamentLayer::gameOverShowReward() {
    const int prize = Tournament::In().getPrize();
    constexpr int notices[] = {7, 9, 9};
    // Prize 0 shows pop-up 7, prizes 1 and 2 show 9, and the champion's prize 3 shows none.
    if (prize < int(std::size(notices))) addChild(SmallPopUp::create(notices[prize]), 99);
    find<Node>("quiteNode")->setVisible(false);
    find<ui::Button>("playBtn")->setVisible(false);
    if (Global::In().tournamentRound >= groupRounds) showKnockout(true);
    scrollKnockout(-200);
    // With a prize, the tournament ends when the player taps the reward button. Without one there
    // is nothing to claim, so it ends at once.
    if (prize) return showChest(prize);
    Tournament::In().end(ifAlive(this, [this](bool) { showExitButton(); }));
}

void TournamentLayer::showChest(int prize) {
    const int chestId = caculateTournamentChest(prize);
    const RefPtr<LoadEffect> light = LoadEffect::createEffect("VFX_Light.csb");
    light->setPositionY(find<Node>("playBtn")->getContentSize().height / 2);
    light->playLoop("Loop");
    const RefPtr<LoadEffect> chest = LoadEffect::create(
        OpenChestUtils::getChestInfoModel(chestId, League2021Layer::getRankLevel()).getChestStyleCsbFilePath());
    chest->setPosition(light->getPosition());
    chest->playLoop("Ready_Loop");
    find<Node>("rewardsNode")->addChild(light);
    find<Node>("rewardsNode")->addChild(chest);

    auto* const button = find<ui::Button>("rewardBtn");
    button->setVisible(true);
    bindButton(rootNode, "rewardBtn", [this, button] {
        // Disabled while the request is running, so that the chest isn't claimed twice; after a
        // failure the player can tap again.
        button->setEnabled(false);
        Tournament::In().end(ifAlive(this, [this, button](bool succeeded) {
            button->setEnabled(!succeeded);
            if (succeeded) showExitButton();
        }));
    });
}

void TournamentLayer::showExitButton() {
    find<Node>("rewardsNode")->setVisible(false);
    find<Node>("rewardBtn")->setVisible(false);
    find<Node>("playBtn")->setVisible(true);
    setTextWithLanguage(find<ui::Text>("playtext"), text::exit);
    bindButton(rootNode, "playBtn", backToMain);
}
