/*
 * Applies the options before the application launches, because the launch already opens the window
 * and looks for files. The destructor shuts the director down first and closes the window last,
 * with session and sound in between. As gameMain() holds the object in a local variable, this
 * cleanup also runs after a failed launch.
 */
#include "app/LaunchedGame.h"

#include <clocale>
#include <cstdlib>

#include "NetSystem/NetModels/Settings.h"
#include "core/Session.h"
#include "core/SoundControl.h"
#include "engine/loop/Director.h"
#include "engine/loop/Loop.h"
#include "engine/loop/Window.h"
#include "kit/Files.h"

namespace {

// Servers on other machines use the same ports as the local one.
void setLookupAddress(std::string address) {
    Settings& settings = Settings::In();
    // With httpPort 8080, "gamebox" becomes "gamebox:8080", while "gamebox:9000" stays as it is.
    if (address.find(':') == std::string::npos) address += ":" + std::to_string(settings.httpPort);
    settings.lookupHost = address;
    settings.errorLogAddress = "http://" + address;
}

}  // namespace

LaunchedGame::LaunchedGame(const GameOptions& options) {
    std::setlocale(LC_CTYPE, "C.UTF-8");  // texts are UTF-8 on every system; numbers keep their point

    if (options.offscreen) {
        // SDL reads these variables when it starts video and audio, so they must be set before the
        // launch. The 1 replaces values that are already set.
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        setenv("SDL_AUDIODRIVER", "dummy", 1);
    }
    Files::setPackageRoot(options.packageFolder);
    Files::setWritableFolder(options.profileFolder);
    if (!options.serverAddress.empty()) setLookupAddress(options.serverAddress);
    launched = application.applicationDidFinishLaunching();
}

LaunchedGame::~LaunchedGame() {
    Director::In().shutDown();
    Session::end();
    SoundControl::destroyInstance();
    Window::close();
}

int gameMain(const GameOptions* options) {
    const LaunchedGame game(*options);
    if (!game) return EXIT_FAILURE;
    Loop::run();
    return EXIT_SUCCESS;
}
