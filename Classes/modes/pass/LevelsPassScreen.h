#pragma once

#include <map>

#include "modes/pass/PassColumn.h"
#include "ui/base/BaseLayer.h"
#include "ui/lists/TableViewExt.h"

// The track of the month's pass, level by level, with a preview of great rewards beside it. Over the main menu, whose
// counters stay above.
class LevelsPassScreen : public BaseLayer, private ITableView {
public:
    static RefPtr<LevelsPassScreen> create() { return make<LevelsPassScreen>(); }
    bool init() override;

private:
    Size sizeSource(int row) override;
    RefPtr<Node> loadSource(int row) override;
    void unloadSource(int row) override { columns.erase(row); }

    // Everything that depends on what the player has reached and taken.
    void refresh();
    void showHeader(const LevelPass& pass);

    RefPtr<Node> createTop();
    void addReward(PassColumn& column, int level, PassReward kind);
    void take(int level, PassReward kind);
    void takeLoop();
    void offerLevel();
    void showTip(int textId);

    // ---- The preview
    void SetNextNode();
    void SetNextNodeData(const char* place, const char* caption, int level, PassReward kind);
    void SetLastNode(const LevelPass& pass);

    RefPtr<TableViewExt> track = TableViewExt::create();
    std::map<int, PassColumn*> columns;  // by their row, those that are there
    WeakPtr<Node> wayToTop;              // green once the player is there
    int preview = 0;                     // the row that is shown
};
