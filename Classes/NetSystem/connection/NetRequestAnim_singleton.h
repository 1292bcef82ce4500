#pragma once

#include <memory>

#include "engine/base/Ref.h"

class WaitingLayer;

// Shows a spinner while requests are pending. It disappears with its scene; the next request or reply shows it again in
// the new one.
class NetRequestAnim_singleton : public Ref {
public:
    static NetRequestAnim_singleton* getInstance();
    // Removes the spinner, which the new session's login screen may already show.
    ~NetRequestAnim_singleton() override;

    void startRequestAnim();
    void endRequestAnim();
    int getCountOfRequest() const { return count; }

private:
    void show();

    int count = 0;
    WeakPtr<WaitingLayer> layer;
};

// A pending request: the spinner stays until the last copy of this object is destroyed.
class RequestAnim {
public:
    static RequestAnim start();
    static RequestAnim startIf(bool wanted) { return wanted ? start() : RequestAnim(); }

private:
    std::shared_ptr<void> end;
};
