#pragma once

#include <vector>

#include "engine/base/Geometry.h"

class Node;
namespace ui {
class ListView;
}

// A line of five cells in a list.
struct CellRow {
    const char* file;
    const char* cell;  // name of its cells, without their number
    Size size;
    Vec2 origin;  // where the scene file is placed in the line
};

// Adds lines for this many cells and returns the cells.
std::vector<Node*> addCells(ui::ListView& list, const CellRow& row, size_t count);
