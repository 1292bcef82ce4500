#pragma once

// What the engine tells the game about its life; there is exactly one, made before anything else of the game runs.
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
