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
    const char* cell;  // what the cells are called, without their number
    Size size;
    Vec2 origin;  // where the scene file has its own
};

// Adds as many lines as are needed, and gives the cells that show something.
std::vector<Node*> addCells(ui::ListView& list, const CellRow& row, size_t count);
