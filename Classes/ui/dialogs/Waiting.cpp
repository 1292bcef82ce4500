#include "ui/dialogs/Waiting.h"

#include "app/GameApplication.h"
#include "core/Global.h"

bool Waiting::init() {
    if (!BaseLayer::init()) return false;
    initRootNode("Riruvudur/Animate/Loading_Spinner.csb", true);
    play("on", true);
    setPosition({m_screenSize.width / 2, m_screenSize.height / 2});
    return true;
}

bool WaitingVideo::init() {
    if (!Waiting::init()) return false;
    Global::In().keyBackControl.pushKeyBackCallFunc(
        "WaitingVideoClose", [] {}, this);
    return true;
}
