/*
 * Drags a vertical and a horizontal table shown on one screen and checks which cells remain, then
 * gives ever longer names to a text fitter. Both tables ask a data source for their cells, which
 * refills a recycled cell when there is one. Touches go in through the shared input object and the
 * game is stepped between them, so the tables follow the finger as they would in play.
 */
#include "engine/loop/Input.h"
#include "engine/scene/SceneFile.h"
#include "engine/ui/Text.h"
#include "tests/journeys/WidgetTest.h"
#include "ui/base/BaseNode.h"
#include "ui/base/CommonUtils.h"
#include "ui/lists/WTableView.h"

namespace {

// Rows from a scene file whose origin is its centre. Each shows its number.
struct NumberedRows : WTableViewDataSource {
    std::string file, label;
    Size size;

    NumberedRows(std::string file, std::string label, Size size)
        : file(std::move(file)), label(std::move(label)), size(size) {}
    Size cellSizeForTable(WTableView*) override { return size; }
    long numberOfCellsInTableView(WTableView*) override { return 10000; }
    // A recycled cell still has its content attached, so the scene file is loaded for new cells
    // alone.
    RefPtr<WTableViewCell> tableCellAtIndex(WTableView* table, long idx) override {
        RefPtr<WTableViewCell> cell = table->dequeueCell();
        if (!cell) {
            cell = make<WTableViewCell>();
            const RefPtr<Node> content = SceneFile::load(file);
            // Half the cell size, {356, 37.5} for a row of 712 by 75, makes the centred content
            // cover the cell.
            content->setPosition({size.width / 2, size.height / 2});
            cell->addChild(content);
        }
        // Runs for recycled cells too, which would otherwise keep the number of their previous
        // row.
        BaseNode::find<ui::Text>(cell, label)->setString(std::to_string(idx + 1));
        return cell;
    }
};

}  // namespace

TEST_F(WidgetTest, TablesScrollByDragging) {
    NumberedRows ranks("Riruvudur/2021NetRank/NetRankCell.csb", "TextRank", {712, 75});
    NumberedRows cards("Riruvudur/MenuEquip/EquipCard.csb", "levelText", {154, 294});
    const RefPtr<WTableView> ranking = WTableView::create(&ranks, {712, 300});
    ranking->setPosition({212, 330});
    ranking->setVerticalFillOrder(WTableView::TopDown);
    const RefPtr<WTableView> strip = WTableView::create(&cards, {900, 294});
    strip->setPosition({118, 10});
    strip->setDirection(WScrollView_raw::Horizontal);
    for (const auto& table : {ranking, strip}) {
        table->reloadData();
        background->addChild(table);
    }
    runSteps(5);
    saveScreenshot("tables");

    // Leaves the finger down, so the caller can look at the pulled table before it sends Ended.
    // With an offset of {0, -200} the finger moves 25 units per step.
    const auto drag = [&](Vec2 from, Vec2 offset) {
        Input::In().touch(0, TouchPhase::Began, from);
        for (int i = 1; i <= 8; ++i) {
            Input::In().touch(0, TouchPhase::Moved, from + offset * (float(i) / 8));
            runSteps(1);
        }
    };
    drag({568, 560}, {0, -200});
    saveScreenshot("tables-pulled");
    Input::In().touch(0, TouchPhase::Ended, {568, 360});
    waitSeconds(1);
    drag({800, 150}, {-300, 0});
    Input::In().touch(0, TouchPhase::Ended, {500, 150});
    waitSeconds(0.2f);
    saveScreenshot("tables-gliding");
    // The ranking was pulled beyond its first row and must have sprung back to it. The strip was
    // dragged 300 units, almost two cards of 154, so its first card must be gone.
    EXPECT_TRUE(ranking->cellAtIndex(0));
    EXPECT_FALSE(strip->cellAtIndex(0));
    EXPECT_EQ(background->taps, 0) << "touches reached the screen behind";
}

TEST_F(WidgetTest, LongNamesFitOneLine) {
    const RefPtr<ui::Text> text = ui::Text::create("", "", 26);
    std::string name;
    for (int letters = 1; letters <= 64; ++letters) {
        name += "羽";
        CommonUtils::showInOneLine(*text, name, 200);
        EXPECT_LE(text->getContentSize().width, 200) << letters;
        EXPECT_GE(text->getFontSize(), 17) << letters;
        // Up to ten characters have to fit by a smaller font alone, without being cut.
        EXPECT_TRUE(letters > 10 || text->getString() == name) << letters;
    }
    EXPECT_TRUE(text->getString().ends_with("羽…")) << text->getString();
}
