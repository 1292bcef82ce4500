/*
 * Declares a table row that can be filled repeatedly: create it once, then call updateCellWithData
 * for each entry it has to show.
 */
#pragma once

#include "NetSystem/NetModels/NetRank.h"
#include "ui/base/SceneOwner.h"
#include "ui/lists/WTableView.h"

class ImageHttp;

// A row of a leaderboard: a player, or a separator.
class NetRankCell : public WTableViewCell, public SceneOwner {
public:
    static constexpr Size size = {712, 75};
    static RefPtr<NetRankCell> create() { return make<NetRankCell>(); }
    bool init() override;

    void updateCellWithData(const NetModelSpace::NetRankInfo& entry, EN_NET_RANK_TYPE type);
    void addWhiteBorder();
    // Static, so a face can be shown in an ImageHttp node outside a cell.
    static void showFace(ImageHttp& face, const NetModelSpace::NetRankInfo& entry);

private:
    // Expects a rank of 0 or above, which updateCellWithData checks.
    void showPlayer(const NetModelSpace::NetRankInfo& entry, EN_NET_RANK_TYPE type);
    void showReward(const std::string& picture);
};
