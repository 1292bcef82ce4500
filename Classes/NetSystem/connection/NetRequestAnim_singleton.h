#pragma once

#include <memory>

#include "engine/base/Ref.h"

class WaitingLayer;

// Shows a spinner while requests with a `RequestAnim` are pending. It disappears with its scene; the next start or end
// of such a request shows it in the new one.
class NetRequestAnim_singleton : public Ref {
public:
    static NetRequestAnim_singleton* getInstance();
    // Removes the spinner. It may be on the login screen, which opens before the old session ends.
    ~NetRequestAnim_singleton() override;

    void startRequestAnim();
    void endRequestAnim();
    int getCountOfRequest() const { return count; }

private:
    void show();

    int count = 0;
    WeakPtr<WaitingLayer> layer;
};

// Keeps the spinner visible for a request, until the last copy of this object is destroyed. An empty one does nothing.
class RequestAnim {
public:
    static RequestAnim start();
    static RequestAnim startIf(bool wanted) { return wanted ? start() : RequestAnim(); }

private:
    std::shared_ptr<void> end;
};
