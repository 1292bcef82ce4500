#pragma once

#include <functional>

#include "engine/loop/ColorLayer.h"

// A new scene with this layer.
RefPtr<Scene> createScene(Layer* layer);

// Switches to another screen. Screens register a factory here, so that lower-level code can open them.
class Loading : public ColorLayer {
public:
    enum Layers : int { Match, Menu = 2, OnlineMatch, GameLobby, Cup, WorldCup, Tournament };

    // Registers a screen, in its own .cpp file:
    //     const Loading::Target lobby(Loading::GameLobby, [] { return MainLayer5::create(MainLayer5::GameLobby); });
    struct Target {
        Target(Layers target, std::function<RefPtr<Layer>()> create);
    };

    // Switches through the dark loading screen: the old screen's pictures are freed before the new ones are loaded.
    static void go(Layers target);
    // Switches without the loading screen.
    static void fadeTo(Layers target);

    // The loading screen itself.
    static RefPtr<Loading> create(Layers target) { return make<Loading>(target); }
    using ColorLayer::init;
    bool init(Layers target);
    void onEnterTransitionDidFinish() override;

    // Tag of the menu in the running scene.
    static constexpr int menuTag = 8912579;
    static bool isMenuOpen();

private:
    void switchScene();

    Layers target = Menu;
};
