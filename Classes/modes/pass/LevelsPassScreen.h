#pragma once

#include <map>

#include "modes/pass/PassColumn.h"
#include "ui/base/BaseLayer.h"
#include "ui/lists/TableViewExt.h"

// The monthly pass: a track of levels with rewards, and beside it a preview of later ones. Opens over the main menu,
// whose counters stay visible.
class LevelsPassScreen : public BaseLayer, private ITableView {
public:
    static RefPtr<LevelsPassScreen> create() { return make<LevelsPassScreen>(); }
    bool init() override;

private:
    Size sizeSource(int row) override;
    RefPtr<Node> loadSource(int row) override;
    void unloadSource(int row) override { columns.erase(row); }

    // Updates everything that depends on the reached level and the claimed rewards.
    void refresh();
    void showHeader(const LevelPass& pass);

    RefPtr<Node> createTop();
    void addReward(PassColumn& column, int level, PassReward kind);
    void claim(int level, PassReward kind);
    void claimLoop();  // the repeatable reward at the top level
    void offerLevel();
    void showTip(int textId);

    // ---- The preview
    void SetNextNode();
    void SetNextNodeData(const char* parentName, const char* captionName, int level, PassReward kind);
    void SetLastNode(const LevelPass& pass);

    RefPtr<TableViewExt> track = TableViewExt::create();
    std::map<int, PassColumn*> columns;  // the loaded ones, by row
    WeakPtr<Node> topConnector;          // shown once the player has the top level
    int preview = 0;                     // id of the config row that the preview shows; negative for other states
};
