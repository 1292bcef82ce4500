#pragma once

#include <type_traits>

#include "engine/loop/Director.h"
#include "engine/loop/Input.h"
#include "engine/loop/Layer.h"

// Who lies over whom in a scene. Of two at one height the later one lies on top.
enum class Height : int {
    Screen = 0,         // the scene's own
    RequestSign = 100,  // the turning shuttle while the server is asked
    PopUps = 210,
    Rewards = 220,  // what was just given, maybe in a pop-up
    Tips = 230,
    FlyingIcons = 240,
    Tutorial = 250,   // its mask, with all that it points at
    LoginSign = 300,  // the turning shuttle while the server is looked for
    LongWait = 998,   // either of them after a moment
    Dialogs = 999,    // questions and notices; no waiting sign keeps touches from them
    Video = 99999
};

// Shows a node over the running scene, at the height that its class has, or another one:
//     openPopUp(SignIn2020::create());
template <class T> T* openPopUp(const RefPtr<T>& node, Height height = T::height) {
    Scene* const scene = Director::In().getRunningScene();
    if (!scene) return nullptr;
    scene->addChild(node, int(height));
    // Nobody means a price or an answer that he hasn't seen yet. What is no layer covers nothing.
    if constexpr (std::is_base_of_v<Layer, T>) Input::In().missSecondTap();
    return node;
}
