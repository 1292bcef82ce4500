#pragma once

#include "engine/draw/ColorLayer.h"

// The dark screen between menu and match. It lets go of the pictures of where one was, and opens where one goes.
class Loading : public ColorLayer {
public:
    enum Layers : int { Match, Menu = 2, OnlineMatch };

    // For a scene of its own: Loading::go is the usual way.
    static RefPtr<Loading> create(Layers target) { return make<Loading>(target); }
    static void go(Layers target);

    using ColorLayer::init;
    bool init(Layers target);
    void onEnterTransitionDidFinish() override;

private:
    void switchScene();

    Layers target = Menu;
};
