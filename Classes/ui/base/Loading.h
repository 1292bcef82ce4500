#pragma once

#include <functional>

#include "engine/loop/ColorLayer.h"

// A new scene that holds nothing but the layer; null when the engine cannot make one.
RefPtr<Scene> createScene(Layer* layer);

// The way to another screen, also to one that stands above whoever leads there: each says itself how it is made.
class Loading : public ColorLayer {
public:
    enum Layers : int { Match, Menu = 2, OnlineMatch, GameLobby, Cup, WorldCup, Tournament };

    // Registers a screen, from where it is written:
    //     const Loading::Target lobby(Loading::GameLobby, [] { return MainLayer5::create(MainLayer5::GameLobby); });
    struct Target {
        Target(Layers target, std::function<RefPtr<Layer>()> create);
    };

    // Through a dark screen, which lets go of the pictures of where one was: between menu and match.
    static void go(Layers target);
    // At once.
    static void fadeTo(Layers target);

    // The dark screen, for a scene of its own.
    static RefPtr<Loading> create(Layers target) { return make<Loading>(target); }
    using ColorLayer::init;
    bool init(Layers target);
    void onEnterTransitionDidFinish() override;

    // By which a menu is found in the running scene.
    static constexpr int menuTag = 8912579;
    static bool isMenuOpen();

private:
    void switchScene();

    Layers target = Menu;
};
