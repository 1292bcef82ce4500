#pragma once

#include "engine/loop/Application.h"
#include "engine/loop/Layer.h"

// The application object that the engine drives: sets up the game, opens the login screen, and reacts when the game
// goes to the background or returns.
class GameApplication : public Application {
public:
    bool applicationDidFinishLaunching() override;
    void applicationDidEnterBackground() override;
    void applicationWillEnterForeground() override;
};

// The window's size in design units, set at launch.
extern Size m_screenSize;
