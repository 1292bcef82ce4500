#pragma once

#include "ui/base/BaseLayer.h"

// The end of a season: shows the player's move to his new group, and gives him his chest.
class NetRankGroupSummaryLayer : public BaseLayer {
public:
    static RefPtr<NetRankGroupSummaryLayer> create(std::function<void()> done) {
        return make<NetRankGroupSummaryLayer>(std::move(done));
    }
    using BaseLayer::init;
    bool init(std::function<void()> newDone);
    void keyBackCallBack() override;

private:
    void showOutcome(int oldLevel, int newLevel);
    void loadListView(int oldLevel, int newLevel);
    void ContinueButtonClicked();

    std::function<void()> done;
};
