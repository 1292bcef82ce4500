/*
 * Fills a sheet cell by cell, from left to right and top to bottom. add() creates the sheet when
 * needed and saves it once full; the destructor saves a partly filled one.
 */
#include "tools/viewer/Sheets.h"

#include <algorithm>
#include <cstdio>
#include <filesystem>

void Sheets::add(const Pixels& picture) {
    const auto [columns, rows, width, height] = grid;
    if (!sheet) {
        sheet = Pixels::blank(columns * (width + gap), rows * (height + gap));
        std::fill_n(sheet.data.get(), sheet.size(), 255);
    }
    // With the default grid, picture 7 is in column 2 of row 1, so left is 776 and top is 220.
    const int left = count % columns * (width + gap), top = count / columns * (height + gap);
    // Each pixel is the mean of those that it covers.
    const auto mean = [&](int x, int y, int channel) {
        // The range has at least one pixel, even when a small picture is enlarged, so the division
        // below is never by zero.
        const int x0 = x * picture.width / width, x1 = std::max(x0 + 1, (x + 1) * picture.width / width);
        const int y0 = y * picture.height / height, y1 = std::max(y0 + 1, (y + 1) * picture.height / height);
        int sum = 0;
        for (int v = y0; v < y1; ++v) {
            for (int u = x0; u < x1; ++u) sum += picture.data[size_t((v * picture.width + u) * 4 + channel)];
        }
        return uint8_t(sum / ((x1 - x0) * (y1 - y0)));
    };
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            uint8_t* pixel = &sheet.data[size_t(((top + y) * sheet.width + left + x) * 4)];
            // The fourth channel keeps the 255 from the fill.
            for (int channel = 0; channel < 3; ++channel) pixel[channel] = mean(x, y, channel);
        }
    }
    if (++count == columns * rows) save();
}

void Sheets::save() {
    // Avoids an empty sheet when the last one was just full.
    if (count == 0) return;
    std::filesystem::create_directories(folder);
    const std::string name = folder + "/sheet-" + std::to_string(++sheets) + ".png";
    if (sheet.savePng(name)) std::puts(name.c_str());
    sheet = {};
    count = 0;
}
