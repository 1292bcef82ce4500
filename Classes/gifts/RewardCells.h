#pragma once

#include <vector>

#include "engine/base/Geometry.h"

class Node;
namespace ui {
class ListView;
}

// A row of five cells in a list.
struct CellRow {
    const char* file;
    const char* cell;  // name of the cells, without their number
    Size size;
    Vec2 origin;  // of the scene file in the row
};

// Adds rows for this many cells and returns the cells.
std::vector<Node*> addCells(ui::ListView& list, const CellRow& row, size_t count);
