/*
 * Prepares the window, the search paths and the design size first, then the global data, then
 * fills the hooks through which other code reaches the login, the server's time and the number of
 * won matches. The login scene opens last, when all of this is in place. Going to the background
 * stops the animation and returning starts it again in any case, but match, connection and clock
 * are only told when a player is signed in.
 */
#include "app/GameApplication.h"

#include <cstdlib>

#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/connection/NetSessionManager.h"
#include "NetSystem/connection/NetTimeSys.h"
#include "NetSystem/connection/WWebSocketUtils.h"
#include "NetSystem/login/UserLoginUtils.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "app/NetSystemSceneUtils.h"
#include "core/KeyBackControl.h"
#include "engine/loop/Director.h"
#include "engine/loop/Events.h"
#include "engine/loop/Input.h"
#include "engine/loop/Window.h"
#include "kit/Clock.h"
#include "kit/Files.h"
#include "online/VSCmdCenter.h"
#include "simulation/Global.h"
#include "ui/base/CommonUtils.h"
#include "ui/base/CsbNodeRegistMgr.h"
#include "ui/dialogs/PopUpLayer.h"

Size m_screenSize;

namespace {

// Wide screens show more at the sides, narrow ones more above and below.
Size designResolution(Size frame) {
    // One side is fixed and the other follows the ratio. A frame of 2400 x 1080 has ratio 2.22 and
    // gives about 1422 x 640; one of 1024 x 768 has 1.33 and gives 1136 x 852.
    const float ratio = frame.width / frame.height;
    if (double(ratio) > 1.8) return {640 * ratio, 640};
    return {1136, 1136 / ratio};
}

bool isSignedIn() { return NetDataCenter::getInstance()->getUserLogin().Login_time != 0; }

}  // namespace

bool GameApplication::applicationDidFinishLaunching() {
    // A window that already exists is kept. Failing to create one is the only case in which the
    // launch fails.
    if (!Window::In() && !Window::create("Riruvudur", 1136, 640)) return false;
    Files::setSearchPaths({"ResourcesV300", "Riruvudur"});
    CsbNodeRegistMgr::registCsbNodes();
    // Without a seed, the first match after each start would be the same.
    std::srand(unsigned(Clock::wall()));
    Director& director = Director::In();
    director.setDesignResolution(designResolution(Window::In()->getFrameSize()));
    // Read after the design resolution is set, as the size is wanted in design units.
    m_screenSize = director.getWinSize();
    Input::In().onBack = [] { KeyBackControl::In().keyBackCalled(); };
    Global::In().initData();
    Global::initLanguage();
    NetSessionManager::relogin = UserLoginUtils_autoLogin::autoLoginWhenLostConnectionWithCallback;
    CommonUtils::serverTime = Global::getTimeNowSecondsSince1970_COMMON;
    CommonUtils::makeLoginScene = NetSystemSceneUtils::getUserLoginScene;
    // Looks up the store at each call, so it follows the current session instead of keeping the
    // first one.
    PopUpLayer::countWonMatches = [] { return store().getDataForKey(key::matchesWon); };
    CommonUtils::transToLoginScene(false);
    return true;
}

void GameApplication::applicationDidEnterBackground() {
    Director::In().stopAnimation();
    if (!isSignedIn()) return;
    VSCmdCenter::getInstance()->gameToBack();
    // From here on, the system may kill the game at any time.
    WWebSocketUtils::getInstance()->saveUnsent();
}

void GameApplication::applicationWillEnterForeground() {
    Director::In().startAnimation();
    Events::notifications().dispatch("pause");
    if (!isSignedIn()) return;
    NetTimeSys::getInstance()->onEnterGameGetTime();
    VSCmdCenter::getInstance()->backToGame();
}
