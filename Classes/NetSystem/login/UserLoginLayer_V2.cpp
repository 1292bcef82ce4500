#include "NetSystem/login/UserLoginLayer_V2.h"

#include "engine/loop/Director.h"
#include "engine/scene/Actions.h"
#include "engine/scene/Timeline.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "kit/Files.h"
#include "ui/base/CsbNodeRegistMgr.h"

namespace {

constexpr const char* sceneFile = "Riruvudur/LoginLayer/LoginLayer.csb";

}  // namespace

bool UserLoginLayer_V2::init(bool automatic) {
    Files::setSearchPaths({"ResourcesV300", "Riruvudur"});
    CsbNodeRegistMgr::registCsbNodes();
    automaticGuest = automatic;
    return BaseLayer::init();
}

void UserLoginLayer_V2::onEnterTransitionDidFinish() {
    BaseLayer::onEnterTransitionDidFinish();
    initRootNode(sceneFile, true);
    playAnimation("DefaultState");
    bindButtons();
    addKeyboardEventListener();
    // The picture stands before anything else begins.
    runAction(act::sequence({act::delay(0.12f), act::call([this] {
                                 showLoginButtons();
                                 dimming->setVisible(false);
                             })}));
}

void UserLoginLayer_V2::playAnimation(const std::string& name) {
    const RefPtr<Timeline> timeline = Timeline::load(sceneFile);
    timeline->play(name, false);
    rootNode->runAction(timeline);
}

void UserLoginLayer_V2::bindButtons() {
    dimming = find<Node>("bgBlack");
    guestButton = find<ui::Button>("GuestLoginBtn");
    guestButton->addClickEventListener([this](Node&) { guestLoginButtonClicked(); });
    guestButton->setVisible(false);
    find<Node>("cadpaBtn")->setVisible(false);
}

void UserLoginLayer_V2::showLoginButtons() {
    playAnimation("ShowBtnAnim");
    guestButton->setVisible(true);
}

void UserLoginLayer_V2::guestLoginButtonClicked() { playAnimation("DefaultState"); }

void UserLoginLayer_V2::keyBackCallBack() { Director::In().end(); }
