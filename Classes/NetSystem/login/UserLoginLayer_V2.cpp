/*
 * Sets up search paths and node classes in init(), but loads the layout only when the scene's
 * transition has finished. The guest button then appears after a short delay, and a tap on it
 * starts a league match. The back key ends the director.
 */
#include "NetSystem/login/UserLoginLayer_V2.h"

#include "core/Global.h"
#include "core/MultiLanguageUtils.h"
#include "core/SoundControl.h"
#include "core/WStringUtils.h"
#include "engine/loop/Director.h"
#include "engine/scene/Actions.h"
#include "engine/scene/Timeline.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "kit/Files.h"
#include "match/NextMatch.h"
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
    // `rootNode` is filled here, so playAnimation() and bindButtons() must come later. Until then,
    // `guestButton` and `dimming` are null.
    initRootNode(sceneFile, true);
    playAnimation("DefaultState");
    bindButtons();
    addKeyboardEventListener();
    SoundControl::sharedCenter()->myPlayBackgroundMusic(musicTrack, true);
    // The picture stands before anything else begins.
    runAction(act::sequence({act::delay(0.12f), act::call([this] {
                                 showLoginButtons();
                                 dimming->setVisible(false);
                             })}));
}

void UserLoginLayer_V2::playAnimation(const std::string& name) {
    const RefPtr<Timeline> timeline = Timeline::load(sceneFile);
    // Without a timeline, only the animation is missing: the callers show the button and start the
    // match regardless.
    if (!timeline) return;
    timeline->play(name, false);
    rootNode->runAction(timeline);
}

void UserLoginLayer_V2::bindButtons() {
    dimming = find<Node>("bgBlack");
    guestButton = find<ui::Button>("GuestLoginBtn");
    guestButton->addClickEventListener([this](Node&) { guestLoginButtonClicked(); });
    // Stays hidden until showLoginButtons(), so it can't be tapped during the first 0.12 seconds.
    guestButton->setVisible(false);
    std::string play = getStringWithId(662);
    // The capitals are made here, so the translated text may be in lower case.
    WStringUtils::toUpperCase(play);
    find<ui::Text>("GuestLoginBtnText")->setString(play);
    find<Node>("cadpaBtn")->setVisible(false);
}

void UserLoginLayer_V2::showLoginButtons() {
    playAnimation("ShowBtnAnim");
    guestButton->setVisible(true);
}

void UserLoginLayer_V2::guestLoginButtonClicked() {
    SoundControl::sharedCenter()->myPlayEffect("button");
    playAnimation("DefaultState");
    NextMatch::start(GameMode::League);
}

void UserLoginLayer_V2::keyBackCallBack() { Director::In().end(); }
