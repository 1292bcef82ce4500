// grid PHYSICS.plist GameImpulse.json [FLIGHTS.svg]: writes the impulse grid, and optionally a picture of its flights.

#include <cstdio>

#include "kit/Files.h"
#include "tools/grid/FlightDrawing.h"
#include "tools/grid/Shots.h"

int main(int count, char** arguments) {
    if (count < 3) return std::fprintf(stderr, "grid PHYSICS.plist GameImpulse.json [FLIGHTS.svg]\n"), 2;
    const PhysicsShape shuttle = PhysicsShape::load(arguments[1], "shuttlecock2");
    const AllData grid = makeGrid(shuttle);
    bool written = Files::write(arguments[2], ajson::write(grid));
    if (count > 3) written &= Files::write(arguments[3], drawFlights(grid, shuttle));
    return written ? 0 : 1;
}
