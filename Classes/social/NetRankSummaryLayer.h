#pragma once

#include "social/NetRankTableView.h"
#include "ui/base/BaseLayer.h"

enum class EN_NET_RANK_SUMMARY_TYPE { RankChanged, PeriodOver };

// Tells the player that his place in his group has changed, and lets him see his way there; or how the period has
// ended.
class NetRankSummaryLayer : public BaseLayer {
public:
    // `done` runs once all is closed, the pop-up that may follow included.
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
