#pragma once

#include "social/NetRankTableView.h"
#include "ui/base/BaseLayer.h"

// The leaderboard page of the main menu: the player's group, his friends or the world, and the list of the ten groups.
class NetRankLayer : public BaseLayer {
public:
    static RefPtr<NetRankLayer> create() { return make<NetRankLayer>(); }
    bool init() override;

private:
    void bindButtons();
    void showHeader();
    void timeUpdate();
    void choose(EN_NET_RANK_TYPE type);
    void showTable();
    void showGroups();

    RefPtr<NetRankTableView> table;
    EN_NET_RANK_TYPE chosen = EN_NET_RANK_TYPE::OwnGroup;
    bool hasGroups = false;
};
