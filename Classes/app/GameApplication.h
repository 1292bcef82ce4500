#pragma once

#include "engine/loop/Application.h"
#include "engine/loop/Layer.h"

// The application object that the engine drives: sets up the window's design units and shows the first screen.
class GameApplication : public Application {
public:
    bool applicationDidFinishLaunching() override;
    void applicationDidEnterBackground() override;
    void applicationWillEnterForeground() override;
};

// The window in design units, set at launch.
extern Size m_screenSize;
