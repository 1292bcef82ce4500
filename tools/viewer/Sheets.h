#pragma once

#include <string>
#include <vector>

#include "engine/draw/Texture.h"

// Small pictures in rows, on as many sheets as it takes.
class Sheets {
public:
    explicit Sheets(std::string folder) : folder(std::move(folder)) {}
    ~Sheets() { save(); }
    void add(const Pixels& picture);

private:
    void save();

    static constexpr int columns = 5, rows = 7, width = 384, height = 216, gap = 4;
    std::string folder;
    Pixels sheet;
    int count = 0, sheets = 0;
};
