#pragma once

#include <memory>

#include "engine/base/Ref.h"

class Scene;
class WaitingLayer;

// Shows the waiting sign while somebody waits for the server. It counts afresh in each scene.
class NetRequestAnim_singleton : public Ref {
public:
    static NetRequestAnim_singleton* getInstance();

    void startRequestAnim();
    void endRequestAnim();
    int getCountOfRequest() const { return count; }

private:
    void show();

    int count = 0;
    WeakPtr<Scene> scene;
    WeakPtr<WaitingLayer> layer;
};

// Somebody who waits: the sign counts him until the last copy of this has gone.
class RequestAnim {
public:
    static RequestAnim start();
    static RequestAnim startIf(bool wanted) { return wanted ? start() : RequestAnim(); }

private:
    std::shared_ptr<void> end;
};
