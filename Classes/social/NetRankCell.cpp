/*
 * Fills a row of a leaderboard from a NetRankInfo. init loads the layout whose named nodes the
 * other methods look up, so it must come first. updateCellWithData picks the panel to show by
 * netRank and, for a real rank, goes on to showPlayer, which sets the texts, colours, face and
 * reward.
 */
#include "social/NetRankCell.h"

#include "NetSystem/connection/ImageHttp.h"
#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/login/PlayerName.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Text.h"
#include "social/NetRankDataMgr.h"
#include "ui/base/CommonUtils.h"

using NetModelSpace::NetRankInfo;

namespace {

constexpr int maxShownTrophies = 10000;
constexpr Color3B ownBackground = {138, 206, 57}, otherBackground = {197, 195, 164};

bool isSelf(const NetRankInfo& entry) { return entry.guestId == NetDataCenter::getInstance()->getUserId(); }

}  // namespace

bool NetRankCell::init() {
    setContentSize(size);
    load(*this, "2021NetRank/NetRankCell.csb");
    rootNode->setPosition({size.width / 2, size.height / 2});
    return true;
}

void NetRankCell::updateCellWithData(const NetRankInfo& entry, EN_NET_RANK_TYPE type) {
    // The visibility of all four panels is set on each call, so a cell can change from a player to
    // a separator and back. Ranks from 0 on are players.
    find<Node>("NormalPanelBg")->setVisible(entry.netRank >= 0);
    find<Node>("EllipsisPanel")->setVisible(entry.netRank == NetRankInfo::Gap);
    find<Node>("UpgradePanel")->setVisible(entry.netRank == NetRankInfo::PromotedAbove);
    find<Node>("DegradePanel")->setVisible(entry.netRank == NetRankInfo::RelegatedBelow);
    if (entry.netRank >= 0) showPlayer(entry, type);
}

// The player's group is ranked by the coins won in this season, the other leaderboards by trophies.
void NetRankCell::showPlayer(const NetRankInfo& entry, EN_NET_RANK_TYPE type) {
    const bool isGroup = type == EN_NET_RANK_TYPE::OwnGroup;
    // 10000 trophies are shown as they are, 10001 as "10000+". Coins aren't capped.
    const bool isCapped = !isGroup && entry.netRankValue > maxShownTrophies;
    CommonUtils::showInOneLine(*find<ui::Text>("TextUsername"), entry.username, 290);
    // Ranks count from 0, so the leader is shown as 1.
    find<ui::Text>("TextRank")->setString(std::to_string(entry.netRank + 1));
    find<ui::Text>("TextRankValue")
        ->setString(isCapped ? std::to_string(maxShownTrophies) + "+" : std::to_string(entry.netRankValue));
    find<Node>("SpriteCoinValue")->setVisible(isGroup);
    find<Node>("SpriteRankValue")->setVisible(!isGroup);
    showFace(*find<ImageHttp>("ImageHttpNode"), entry);

    find<ui::Layout>("NormalPanelBg")->setBackgroundColor(isSelf(entry) ? ownBackground : otherBackground);
    find<Node>("Paper")->setOpacity(isSelf(entry) ? 120 : 255);
    // Ranks 0 to 2, the first three places, get an opaque colour, the others a fainter one.
    find<ui::Layout>("PanelLeftContainer")
        ->setBackgroundColor(NetRankDataMgr::getRankColor(entry.netRank), entry.netRank < 3 ? 255 : 100);
    // Called for the other leaderboards too, so that a chest from an earlier entry is hidden.
    showReward(isGroup ? NetRankDataMgr::getInstance()->getChestPicture(entry.netRank) : "");
}

// Uses nothing of a cell but its arguments. The player's own row gets the portrait from
// getOwnPortrait instead of one chosen by drawnFace.
void NetRankCell::showFace(ImageHttp& face, const NetRankInfo& entry) {
    face.loadImage_network(entry.imageUrl, entry.getUniqueString(),
                           isSelf(entry) ? getOwnPortrait() : findPortrait(entry.drawnFace));
}

void NetRankCell::showReward(const std::string& picture) {
    Node* const reward = find<Node>("SpriteReward");
    reward->setVisible(!picture.empty());
    if (!picture.empty()) reward->setPicture(picture);
}

// Adds another border on each call, so call it once for a cell. A background of 700 by 70 gets a
// white one of 708 by 78, which leaves 4 on each side.
void NetRankCell::addWhiteBorder() {
    constexpr float width = 4;
    const Node* const background = find<Node>("NormalPanelBg");
    const RefPtr<ui::Layout> border = ui::Layout::create();
    border->setContentSize(
        {background->getContentSize().width + 2 * width, background->getContentSize().height + 2 * width});
    border->setAnchorPoint({0.5f, 0.5f});
    border->setBackgroundColor({255, 255, 255});
    background->getParent()->addChild(border, -1);
}
