/*
 * Builds the list of groups for the leaderboard page and the season summary, and fills in a
 * group's picture and name. handleListView() makes an item for each bonus entry, the highest level
 * on top, and puts the player's picture on his own group. getFace() finds an item by its level
 * alone, so it relies on entries sorted by level without gaps and on that reversed order.
 */
#include "social/NetRankUtils.h"

#include "NetSystem/connection/ImageHttp.h"
#include "core/MultiLanguageUtils.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Text.h"
#include "social/NetRankCell.h"
#include "social/NetRankDataMgr.h"
#include "ui/base/BaseNode.h"
#include "ui/base/CommonUtils.h"

namespace {

constexpr Size itemSize = {712, 135};

void showBonus(Node& group, int percent) {
    auto* const title = BaseNode::find<ui::Text>(&group, "TextRewardDesc");
    auto* const value = BaseNode::find<ui::Text>(title, "TextRewardDetail");
    CommonUtils::localizeText(
        title, getStringWithId(text::chestBonus) + getStringWithId(percent > 0 ? text::gearPieces : text::noneYet), 0);
    CommonUtils::localizeText(value, "+" + std::to_string(percent) + "%", 0);
    // The value is a child of the title and starts where the title ends, so the title's text must
    // be set before its width is read.
    value->setPositionX(title->getContentSize().width);
    value->setVisible(percent > 0);
}

RefPtr<Node> makeGroup(const NetModelSpace::RankList& bonus) {
    const RefPtr<Node> group = BaseNode::load("2021NetRank/NetRankGroupItem.csb");
    group->setPosition({itemSize.width / 2, 108});
    NetRankUtils::showGroup(*group, bonus.rankLevel);
    showBonus(*group, bonus.extraPercent);
    // Nobody is promoted into the lowest group.
    BaseNode::find<Node>(group, "SpriteUpArrow")->setVisible(bonus.rankLevel > 0);

    const RefPtr<ui::Layout> item = ui::Layout::create();
    item->setContentSize(itemSize);
    item->addChild(group);
    return item;
}

}  // namespace

// Serves the page header as well as the list items, so both layouts need nodes with these two
// names.
void NetRankUtils::showGroup(Node& node, int level) {
    const auto [nameId, image] = NetRankDataMgr::getGroupInfo(level);
    BaseNode::find<Node>(&node, "GroupSprite")->setPicture(image);
    setTextWithLanguage(BaseNode::find<ui::Text>(&node, "GroupTitleText"), nameId);
}

ui::ListView* NetRankUtils::handleListView(Node& screen) {
    Node* const panel = BaseNode::find<Node>(&screen, "PanelListView");
    const RefPtr<Node> root = BaseNode::load("2021NetRank/NetRankGroupListView.csb");
    root->setPosition({panel->getContentSize().width / 2, panel->getContentSize().height});
    panel->addChild(root);

    auto* const list = BaseNode::find<ui::ListView>(root, "ListView");
    list->setScrollBarEnabled(false);
    const NetRankDataMgr& ranks = *NetRankDataMgr::getInstance();
    // Each entry goes in at the front, which reverses the order: of ten groups, level 0 ends up at
    // index 9 and level 9 at index 0.
    for (const NetModelSpace::RankList& bonus : ranks.getRankLists()) list->insert(makeGroup(bonus), 0);
    // There is no picture to show if the list has no item for the player's level, for example
    // before the bonuses are loaded.
    if (ImageHttp* const face = getFace(*list, ranks.getLevel())) {
        showFace(*face);
        list->scrollToItem(int(list->getItems().size()) - 1 - ranks.getLevel());
    }
    return list;
}

ImageHttp* NetRankUtils::getFace(const ui::ListView& list, int level) {
    // Undoes the reversal: with ten items, level 3 is at index 10 - 1 - 3 = 6.
    Node* const item = list.getItem(int(list.getItems().size()) - 1 - level);
    return item ? BaseNode::find<ImageHttp>(item, "ImageHttpNode") : nullptr;
}

void NetRankUtils::showFace(ImageHttp& face) {
    // A visible picture has been filled in already. This happens in the season summary if the
    // group stays the same, as handleListView() has shown it before.
    if (face.isVisible()) return;
    face.setVisible(true);
    const NetModelSpace::NetRankInfo* const self = NetRankDataMgr::getInstance()->getSelfNetRankInfo();
    // Without a loaded group, a default entry stands in for the player.
    NetRankCell::showFace(face, self ? *self : NetModelSpace::NetRankInfo());
    if (self && !self->imageUrl.empty()) face.addWhiteBorder();
}
