#pragma once

#include <memory>

#include "engine/base/Ref.h"

class WaitingLayer;

// Shows the waiting sign while somebody waits for the server. It goes with its scene; the next who comes or is answered
// brings it back in the new one.
class NetRequestAnim_singleton : public Ref {
public:
    static NetRequestAnim_singleton* getInstance();
    // The login screen is there already when a session ends, and may have got the sign.
    ~NetRequestAnim_singleton() override;

    void startRequestAnim();
    void endRequestAnim();
    int getCountOfRequest() const { return count; }

private:
    void show();

    int count = 0;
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
