// film [MODE] [SECONDS] [STEPS] [COLUMNS]: lets a bot play a match, and draws it every STEPS steps, on contact sheets
// with COLUMNS columns.

#include <cstdlib>

#include "app/LaunchedGame.h"
#include "engine/loop/Director.h"
#include "engine/loop/Window.h"
#include "match/GameLayer.h"
#include "simulation/Global.h"
#include "tests/game/HeadlessMatch.h"
#include "tools/viewer/Sheets.h"

int main(int count, char** arguments) {
    const auto number = [&](int index, int fallback) { return count > index ? std::atoi(arguments[index]) : fallback; };
    const GameMode mode = GameMode(number(1, int(GameMode::League)));
    const int length = number(2, 20) * Director::stepsPerSecond, every = number(3, 6);

    const LaunchedGame game({.packageFolder = PACKAGE_DIR, .offscreen = true});
    const RefPtr<GameLayer> match = startMatch(mode);
    ScriptedPlayer player(*match->getPlayer(), *match);
    const int columns = number(4, 5), width = 1920 / columns;
    Sheets sheets(PICTURES_DIR, {columns, columns + 1, width, width * 9 / 16});
    for (int step = 0; step < length; ++step) {
        Director::In().step();
        if (match->frameCount > 0) player.step();
        if (match->frameCount > 0 && step % every == 0) sheets.add(Window::In()->capture());
    }
}
