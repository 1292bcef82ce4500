/*
 * Builds the SVG as one growing string, with a row for each kind of shot and a column for each
 * entry of pictureColumns. drawFlights() moves the origin for each panel, drawPanel() adds net,
 * floor and label, and drawFlight() adds the simulated paths. Heights grow upwards in the
 * simulation but downwards in SVG, so y values are negated when they are written.
 */
#include "tools/grid/FlightDrawing.h"

#include <cstdarg>
#include <cstdio>

#include "tools/grid/Shots.h"

namespace {

constexpr int panelWidth = 1260, panelHeight = 760;
constexpr int pictureColumns[] = {1, 5, 10};
constexpr const char* colours[] = {"#E5484D", "#F28C28", "#FFC93C", "#3FB950", "#38BDF8", "#818CF8", "#E879F9"};

class Svg {
public:
    [[gnu::format(printf, 2, 3)]] void add(const char* format, ...) {
        // One call adds at most 499 characters and the rest is cut off, so a path has to be added
        // point by point.
        char line[500];
        va_list arguments;
        va_start(arguments, format);
        std::vsnprintf(line, sizeof line, format, arguments);
        va_end(arguments);
        text += line;
    }
    std::string text;
};

void drawFlight(Svg& svg, const Trace& trace, const char* colour) {
    svg.add("<g fill='%s'><polyline fill='none' stroke='%s' stroke-width='3' points='", colour, colour);
    for (int i = 0; i <= trace.contactIndex; ++i) svg.add("%.0f,%.0f ", trace.points[i].x, -trace.points[i].y);
    svg.add("'/>");
    for (int i = 0; i <= trace.contactIndex; i += 5) {
        svg.add("<circle r='5' cx='%.0f' cy='%.0f'/>", trace.points[i].x, -trace.points[i].y);
    }
    svg.add("</g>\n");
}

void drawPanel(Svg& svg, const GridData& data, HitLineType line, const PhysicsShape& shuttle) {
    svg.add("<path d='M%.0f,%.0f V%.0f M0,%.0f H1136 M0,-640 H1136' stroke='#1B2440' stroke-width='2'/>", netX,
            -floorTop, -netTop, -floorTop);
    svg.add("<text x='10' y='-130' font-size='30'>line %d, column %d</text>\n", line, data.index);
    const auto& shots = data.shots(line);
    // A list from makeGrid() has at most 41 shots, so taking every sixth gives at most 7 flights,
    // one for each colour. The modulo covers longer lists.
    for (size_t i = 0, colour = 0; i < shots.size(); i += 6, ++colour) {
        drawFlight(svg, simulateShot(shots[i], line, data.index, shuttle), colours[colour % std::size(colours)]);
    }
}

}  // namespace

std::string drawFlights(const AllData& grid, const PhysicsShape& shuttle) {
    const int width = panelWidth * int(std::size(pictureColumns)), height = panelHeight * (l_hightSmash + 1);
    Svg svg;
    // The viewBox keeps the units of the panels while the image is a third of the size: 3780 units
    // of width become 1260 pixels.
    svg.add("<svg xmlns='http://www.w3.org/2000/svg' width='%d' height='%d' viewBox='0 0 %d %d'>\n", width / 3,
            height / 3, width, height);
    svg.add("<rect width='100%%' height='100%%' fill='#F4F7FC'/>\n");
    for (int line = 0; line <= l_hightSmash; ++line) {
        for (size_t i = 0; i < std::size(pictureColumns); ++i) {
            svg.add("<g transform='translate(%d %d)'>\n", int(i) * panelWidth + 60, (line + 1) * panelHeight + 100);
            drawPanel(svg, grid.data[pictureColumns[i]], HitLineType(line), shuttle);
            svg.add("</g>\n");
        }
    }
    return svg.text + "</svg>\n";
}
