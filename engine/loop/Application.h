#pragma once

// The engine's lifecycle callbacks to the game. The only instance is created before any other game code runs.
class Application {
public:
    Application();
    virtual ~Application();
    static Application& In();

    // Before the first step; false ends the program.
    virtual bool applicationDidFinishLaunching() = 0;
    virtual void applicationDidEnterBackground() = 0;
    virtual void applicationWillEnterForeground() = 0;
};
