/*
 * Shows the pass as a scrolling track, with a column for each level below the top and a special
 * last row, beside a preview chosen by the scroll position. The table asks loadSource for rows,
 * and the loaded columns are kept in a map so that refresh can update them. A claim goes to
 * LevelsPass2021Layer, followed by one refresh at once and another when the answer arrives. Each
 * refresh reads the pass anew, so the screen keeps no copy of it.
 */
#include "modes/pass/LevelsPassScreen.h"

#include <algorithm>

#include "NetSystem/connection/NetTimeSys.h"
#include "core/MultiLanguageUtils.h"
#include "core/datetime.h"
#include "core/tables/Tables.h"
#include "engine/loop/Events.h"
#include "engine/tree/Actions.h"
#include "engine/ui/LoadingBar.h"
#include "engine/ui/Text.h"
#include "modes/pass/LevelPassBar.h"
#include "modes/pass/LevelsPassTip2021Layer.h"
#include "progress/pass/LevelsPass2021Layer.h"

namespace {

constexpr int noPreview = -2, endOfTrack = -1;  // values of `preview` besides ids of config rows
constexpr float lastPercent = 97;               // of the scroll range; from here on the end of the track shows
constexpr Color3B orange = {255, 168, 0}, dark = {38, 38, 52};

// Levels count from 1, config entries from 0. A level outside the config throws instead of reading
// past the end.
const LevelPassItem& getLevel(int level) { return LevelsPass2021Layer::readJsonConfig().at(size_t(level - 1)); }

// The row that has to be the last visible one for the current level to be centred.
int getLastVisibleRow(int level) {
    // Level 10 gives row 12, which leaves two columns after the current one. Levels below 4 stay
    // at the start of the track, and from 33 on it is scrolled to its end.
    if (level < 4) return 1;
    return level < 33 ? level + 2 : LevelPass::topLevel;
}

}  // namespace

bool LevelsPassScreen::init() {
    if (!BaseLayer::init()) return false;
    // The member starts at 0, which could be the id of a config row; this value makes the first
    // SetNextNode draw in any case.
    preview = noPreview;
    initRootNode("2021LevelsPass/levelspass.csb", false);
    auto* const list = find<ui::ListView>("ListViewF");
    list->setScrollBarEnabled(false);
    track->attachTo(list, sizeSource(1), this);
    track->addScrollEvent([this] { SetNextNode(); });
    track->afterJump = [this] { SetNextNode(); };
    track->initDefaultItems(LevelPass::topLevel);
    track->jumpTo(getLastVisibleRow(LevelsPass2021Layer::getPass().level));
    track->addTapEvent(find<ui::Widget>("Item"), [this] { claimLoop(); });
    Events::In().listen(
        "LevelPassRefresh", [this](void*) { refresh(); }, this);
    refresh();
    return true;
}

void LevelsPassScreen::refresh() {
    const LevelPass pass = LevelsPass2021Layer::getPass();
    showHeader(pass);
    // The pointer is weak and empty unless the last row is loaded; createTop sets the same
    // visibility when that row loads later.
    if (topConnector) topConnector->setVisible(pass.level == LevelPass::topLevel);
    for (const auto& [row, column] : columns) column->refresh(pass);
    // Forces the preview to be rebuilt. At an unchanged scroll position SetNextNode would
    // otherwise return early and keep showing the old claim state.
    preview = noPreview;
    SetNextNode();
}

void LevelsPassScreen::showHeader(const LevelPass& pass) {
    LevelPassBar::show(find<Node>("Level"), pass.level, pass.exp);
    const moon::datetime now(NetTimeSys::getInstance()->getRealTime());
    // Counts down to the end of the month in whole hours: on the 30th of a month with 31 days, at
    // 20:15, it shows 1 day and 3 hours.
    find<ui::Text>("TextTime")
        ->setString(fillText(getStringWithId(text::daysAndHoursLeft), {now.daysInMonth - now.day, 23 - now.hour}));
}

// ---- The track

Size LevelsPassScreen::sizeSource(int row) { return row == LevelPass::topLevel ? Size{177, 480} : Size{169, 441}; }

RefPtr<Node> LevelsPassScreen::loadSource(int row) {
    if (row == LevelPass::topLevel) return createTop();
    const RefPtr<PassColumn> column = PassColumn::create(getLevel(row));
    addReward(*column, row, PassReward::Free);
    addReward(*column, row, PassReward::Paid);
    track->addTapEvent(column->find<ui::Widget>("buyGem"), [this] { offerLevel(); });
    // Refresh reaches only loaded columns, so one that scrolls in later has to fetch the present
    // state itself.
    column->refresh(LevelsPass2021Layer::getPass());
    // The map holds a plain pointer and doesn't keep the column alive, which is why unloadSource
    // has to erase the entry.
    columns[row] = column;
    return column;
}

RefPtr<Node> LevelsPassScreen::createTop() {
    RefPtr<Node> top = BaseNode::load("2021LevelsPass/levelspasspaylastitem.csb");
    topConnector = find<Node>(top, "TrackOn");
    topConnector->setVisible(LevelsPass2021Layer::getPass().level == LevelPass::topLevel);
    return top;
}

void LevelsPassScreen::addReward(PassColumn& column, int level, PassReward kind) {
    auto* const panel = column.getReward(kind).find<ui::Widget>("Panel");
    track->addTapEvent(panel, [this, level, kind] { claim(level, kind); });
}

void LevelsPassScreen::claim(int level, PassReward kind) {
    const LevelPass pass = LevelsPass2021Layer::getPass();
    // Checked before the level, so without the paid pass a tap on any paid reward gives this tip,
    // even far ahead on the track.
    if (kind == PassReward::Paid && !pass.hasPaidPass()) return showTip(text::premiumPassComesSoon);
    // The current level doesn't count as done: at level 5, a tap on reward 5 gives the tip, and
    // one on reward 4 goes on.
    if (level >= pass.level) return showTip(text::notThereYet);
    if (!pass.canClaim(level, kind)) return;
    // The player may close the screen before the answer arrives, hence ifAlive.
    LevelsPass2021Layer::receive(level, kind, ifAlive(this, [this](bool) { refresh(); }));
    refresh();  // shows it as claimed while the request is pending
}

void LevelsPassScreen::offerLevel() { openPopUp(LevelsPassTip2021Layer::create()); }

void LevelsPassScreen::showTip(int textId) {
    Node* const tip = find<Node>("tipbg");
    setTextWithLanguage(find<ui::Text>("tipText"), textId);
    // An earlier tip may still have its delayed hide running, which would cut this one short.
    tip->stopAllActions();
    tip->setVisible(true);
    tip->runAction(act::sequence({act::delay(2), act::hide()}));
}

// ---- The preview

void LevelsPassScreen::SetNextNode() {
    const float percent = find<ui::ListView>("ListViewF")->getScrolledPercent();
    const auto& rows = cfg::Tables::In().levelPass2022Config.rows();
    // The lower bound belongs to the range and the upper one doesn't: with ranges 0 to 10 and 10
    // to 20, a position of 10 picks the second.
    const auto row = std::ranges::find_if(
        rows, [&](const auto& each) { return each->scrollFrom <= percent && percent < each->scrollTo; });
    // A position that no range covers counts as the end too, so the row is dereferenced only when
    // there is one.
    const bool isEnd = percent > lastPercent || row == rows.end();
    const int shown = isEnd ? endOfTrack : (*row)->id;
    // Runs on every scroll event; storing and comparing the id in one step limits the rebuilding
    // below to real changes.
    if (shown == std::exchange(preview, shown)) return;

    find<Node>("NextNode")->setVisible(!isEnd);
    find<Node>("LastNode")->setVisible(isEnd);
    if (isEnd) return SetLastNode(LevelsPass2021Layer::getPass());
    SetNextNodeData("FNode", "Text_F", (*row)->freeLevel, PassReward::Free);
    SetNextNodeData("PNode", "Text_P", (*row)->higherTierLevel, PassReward::Paid);
}

void LevelsPassScreen::SetNextNodeData(const char* parentName, const char* captionName, int level, PassReward kind) {
    Node* const next = find<Node>("NextNode");
    find<ui::Text>(next, captionName)->setString(getStringWithId(text::lv) + std::to_string(level));
    const RefPtr<PassRewardNode> reward = PassRewardNode::create(getLevel(level), kind);
    reward->refresh(LevelsPass2021Layer::getPass());
    if (kind == PassReward::Paid && getLevel(level).st) reward->setPositionY(-30);
    // The former reward has to go first, or the rewards would pile up in the same place.
    find<Node>(next, parentName)->removeAllChildren();
    find<Node>(next, parentName)->addChild(reward);
}

void LevelsPassScreen::SetLastNode(const LevelPass& pass) {
    // Below the top level, exp counts towards the next level and not towards the loop reward, so
    // the bar stays at 0.
    const int stars = pass.level < LevelPass::topLevel ? 0 : pass.exp;
    const int needed = getNeededExp(pass.level, LevelsPass2021Layer::readJsonConfig());
    const bool isFull = pass.level == LevelPass::topLevel && stars >= LevelPass::loopStars;
    Node* const last = find<Node>("LastNode");
    find<ui::Text>(last, "Text_Gold")->setString("+" + std::to_string(LevelPass::loopCoins));
    find<ui::Text>(last, "Text_exp")->setString(std::to_string(stars) + "/" + std::to_string(needed));
    find<Node>(last, "BoxR")->setVisible(isFull);
    auto* const bar = find<ui::LoadingBar>(last, "LoadingBar");
    bar->setColor(isFull ? orange : dark);
    bar->setPercent(std::min(100.0f * float(stars) / float(std::max(needed, 1)), 100.0f));
}

void LevelsPassScreen::claimLoop() {
    const LevelPass pass = LevelsPass2021Layer::getPass();
    // The same terms as in hasReward of the menu's tile: the top level and enough stars for one
    // loop.
    if (pass.level < LevelPass::topLevel || pass.exp < LevelPass::loopStars) return showTip(text::notThereYet);
    LevelsPass2021Layer::receiveLoop(ifAlive(this, [this](bool) { refresh(); }));
    refresh();
}
