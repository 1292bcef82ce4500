#pragma once

#include "engine/base/Ref.h"

class Scene;

// The login screen as a scene of its own, where every session begins.
class NetSystemSceneUtils {
public:
    // An automatic guest signs in as soon as there is a connection.
    static RefPtr<Scene> getUserLoginScene(bool automaticGuest);
};
