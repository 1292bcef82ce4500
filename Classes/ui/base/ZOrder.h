#pragma once

#include <type_traits>

#include "engine/loop/Director.h"
#include "engine/loop/Input.h"
#include "engine/loop/Layer.h"

// Z orders of layers in a scene. Of equal ones, the latest layer is on top.
enum class ZOrder : int {
    Screen = 0,  // the scene's main screen
    RequestSpinner = 100,
    PopUps = 210,
    Rewards = 220,  // effects of a new reward, also over pop-ups
    Tips = 230,
    FlyingIcons = 240,
    Tutorial = 250,       // its mask, with the widgets that it highlights
    LookupSpinner = 300,  // during the address lookup
    RaisedSpinner = 998,  // either spinner, once it has been waiting for a second
    Dialogs = 999,        // questions and notices; neither spinner blocks their touches
    Video = 99999         // spinner until a video has started
};

// Adds a node to the running scene, at the z order of its class or another one. Null if no scene is running.
//     openPopUp(SignIn2020::create());
template <class T> T* openPopUp(const RefPtr<T>& node, ZOrder zOrder = T::zOrder) {
    Scene* const scene = Director::In().getRunningScene();
    if (!scene) return nullptr;
    scene->addChild(node, int(zOrder));
    // A double click must not press a button of the layer that has just opened. Other nodes cover nothing.
    if constexpr (std::is_base_of_v<Layer, T>) Input::In().ignoreSecondTap();
    return node;
}
