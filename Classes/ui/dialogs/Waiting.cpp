#include "ui/dialogs/Waiting.h"

#include "app/GameApplication.h"
#include "core/Global.h"
#include "engine/loop/Director.h"
#include "engine/scene/Actions.h"

bool Waiting::init() {
    if (!BaseLayer::init()) return false;
    initRootNode("Riruvudur/Animate/Loading_Spinner.csb", true);
    play("on", true);
    if (!Director::In().isPaused()) {  // most waits are short: the dark comes softly
        rootNode->setOpacity(0);
        rootNode->runAction(act::fadeIn(0.2f));
    }
    setPosition({m_screenSize.width / 2, m_screenSize.height / 2});
    return true;
}

bool WaitingVideo::init() {
    if (!Waiting::init()) return false;
    Global::In().keyBackControl.pushKeyBackCallFunc(
        "WaitingVideoClose", [] {}, this);
    return true;
}
