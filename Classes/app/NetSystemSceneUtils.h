#pragma once

#include "engine/base/Ref.h"

class Scene;

// The login screen as a scene of its own, where every session begins.
class NetSystemSceneUtils {
public:
    // With `automaticGuest`, the sign-in starts without a tap once the game is connected.
    static RefPtr<Scene> getUserLoginScene(bool automaticGuest);
};
