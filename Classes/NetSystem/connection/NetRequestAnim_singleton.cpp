/*
 * Counts the requests that want a spinner and keeps one WaitingLayer on the running scene while
 * the count is above zero. RequestAnim::start() raises the count, and the end of its last copy
 * lowers it.
 */
#include "NetSystem/connection/NetRequestAnim_singleton.h"

#include <algorithm>

#include "NetSystem/login/WaitingLayer.h"
#include "core/Session.h"
#include "engine/loop/Director.h"

NetRequestAnim_singleton* NetRequestAnim_singleton::getInstance() { return &ofSession<NetRequestAnim_singleton>(); }

NetRequestAnim_singleton::~NetRequestAnim_singleton() {
    if (layer) layer->closeAndRemoveFromParent();
}

void NetRequestAnim_singleton::startRequestAnim() {
    ++count;
    show();
}

void NetRequestAnim_singleton::endRequestAnim() {
    count = std::max(count - 1, 0);
    if (count > 0) return show();
    if (layer) layer->closeAndRemoveFromParent();
}

void NetRequestAnim_singleton::show() {
    Scene* const running = Director::In().getRunningScene();
    // A layer whose parent isn't the running scene was left behind by a scene change, so a new one
    // is made.
    if (!running || (layer && layer->getParent() == running)) return;
    layer = WaitingLayer::createAndAddToScene(running, int(ZOrder::RequestSpinner));
}

RequestAnim RequestAnim::start() {
    NetRequestAnim_singleton* const spinner = NetRequestAnim_singleton::getInstance();
    spinner->startRequestAnim();
    RequestAnim anim;
    // The deleter runs even for a null pointer. It holds the spinner weakly, as a request may
    // outlive the session.
    anim.end = std::shared_ptr<void>(nullptr, [spinner = weak(spinner)](void*) {
        if (spinner) spinner->endRequestAnim();
    });
    return anim;
}
