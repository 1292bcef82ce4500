/*
 * Lays out cells in list rows, each loaded from the same scene file. A row brings its full set of
 * cells; those beyond the count are hidden and left out of the result, so the returned cells match
 * the caller's items by index.
 */
#include "gifts/RewardCells.h"

#include <string>

#include "engine/ui/ListView.h"
#include "ui/base/BaseNode.h"

std::vector<Node*> addCells(ui::ListView& list, const CellRow& row, size_t count) {
    constexpr size_t cellsPerRow = 5;
    std::vector<Node*> cells;
    for (size_t first = 0; first < count; first += cellsPerRow) {
        const RefPtr<ui::Layout> line = ui::Layout::create();
        line->setContentSize(row.size);
        const RefPtr<Node> content = BaseNode::load(row.file);
        content->setPosition(row.origin);
        line->addChild(content);
        list.append(line);
        for (size_t i = 0; i < cellsPerRow; ++i) {
            Node* const cell = BaseNode::find<Node>(content, row.cell + std::to_string(i));
            // With a count of 7 the second row begins at 5, so it shows cells 0 and 1 and hides
            // the rest.
            cell->setVisible(first + i < count);
            if (cell->isVisible()) cells.push_back(cell);
        }
        // A single row that isn't full is centred.
        if (count >= cellsPerRow) continue;
        const auto getCellX = [&](int cell) {
            return BaseNode::find<Node>(content, row.cell + std::to_string(cell))->getPosition().x;
        };
        // Half the width of the missing cells: 2 cells placed 100 apart move by 100 * 3 / 2 = 150.
        content->setPosition(row.origin + Vec2{(getCellX(1) - getCellX(0)) * float(cellsPerRow - count) / 2, 0});
    }
    return cells;
}
