#pragma once

#include "social/NetRankTableView.h"
#include "ui/base/BaseLayer.h"

enum class EN_NET_RANK_SUMMARY_TYPE { RankChanged, SeasonOver };

// Pop-up that shows how the player's rank in his group has changed, or the group at the end of a season.
class NetRankSummaryLayer : public BaseLayer {
public:
    // `done` runs when this pop-up and the one that may follow it are closed.
    static RefPtr<NetRankSummaryLayer> create(EN_NET_RANK_SUMMARY_TYPE type, std::function<void()> done) {
        return make<NetRankSummaryLayer>(type, std::move(done));
    }
    using BaseLayer::init;
    bool init(EN_NET_RANK_SUMMARY_TYPE newType, std::function<void()> newDone);
    void keyBackCallBack() override;

private:
    void continueBtnClicked();
    void updateNetRankChanged();
    void setMoving(bool moving);

    EN_NET_RANK_SUMMARY_TYPE type{};
    std::function<void()> done;
    RefPtr<NetRankTableView> table;
};
