#pragma once

#include <string>

#include "engine/draw/Texture.h"

// Contact sheets: scales pictures down and saves them in a grid, on as many sheets as needed.
class Sheets {
public:
    struct Grid {
        int columns = 5, rows = 7;
        int width = 384, height = 216;  // of each picture, in pixels
    };
    explicit Sheets(std::string folder) : Sheets(std::move(folder), {}) {}
    Sheets(std::string folder, const Grid& grid) : folder(std::move(folder)), grid(grid) {}
    ~Sheets() { save(); }
    void add(const Pixels& picture);

private:
    void save();

    static constexpr int gap = 4;
    std::string folder;
    Grid grid;
    Pixels sheet;
    int count = 0, sheets = 0;
};
