// The host's reports (JNI callbacks). They arrive on threads of the host: each is posted to the main thread and handled
// in a later step, in order. Only pause and resume take effect at once.

#include "NetSystem/connection/HttpDataManager.h"
#include "NetSystem/host/ADSdk.h"
#include "NetSystem/login/UserLoginUtils_requestConnect.h"
#include "economy/GameDataBaseManager.h"
#include "engine/host/Java.h"
#include "engine/loop/Director.h"
#include "engine/loop/Events.h"
#include "engine/loop/Layer.h"
#include "engine/tree/Scheduler.h"
#include "kit/Log.h"
#include "ui/dialogs/TipsNode.h"

// Java looks up a native method by a name built from package, class and method. The names given
// here must therefore match those in the Java class letter by letter, unusual spellings included.
#define HOST_REPORT(name) JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_##name

namespace {

// `report` is kept as a bare pointer and read in a later step, so pass a string literal. `act` is
// copied, with everything it has captured.
void post(const char* report, std::function<void()> act) {
    Scheduler::In().performOnMainThread([=] {
        Log::info("The host reports %s", report);
        act();
    });
}

// Runs a copy, as the callback may replace itself.
template <class Callback, class... Values> void run(Callback callback, const Values&... values) {
    // An empty callback is skipped, so a report that nobody waits for does no harm.
    if (callback) callback(values...);
}

void removeWaitingVideo() {
    if (Scene* scene = Director::In().getRunningScene()) scene->removeChildByTag(ADSdk::waitingVideoTag);
}

}  // namespace

extern "C" {

HOST_REPORT(onNetStateChanged)(JNIEnv* env, jclass, jstring state) {
    // A jstring is only valid during this call, so its text is copied before posting. The other
    // reports with texts do the same.
    post("onNetStateChanged", [state = host::toText(env, state)] {
        // Any state other than these two counts as offline.
        const bool on = state == "wifi" || state == "mobile";
        Events::notifications().dispatch(on ? "networkOn" : "networkOff");
    });
}

HOST_REPORT(VideoShowed)(JNIEnv*, jclass) { post("VideoShowed", removeWaitingVideo); }

HOST_REPORT(WatchedVedio)(JNIEnv*, jclass, jboolean watched) {
    post("WatchedVedio", [watched] {
        removeWaitingVideo();  // it is still there if no video could start
        // The callback is taken out before it runs. A second report for the same video thus finds
        // none, and the callback can start another video and set a new one without losing it.
        run(std::exchange(ADSdk::getInstance()->videoCallback, nullptr), watched != JNI_FALSE);
    });
}

HOST_REPORT(AdShowed)(JNIEnv*, jclass) {
    post("AdShowed", [] { Events::notifications().dispatch("AdShowed"); });
}

HOST_REPORT(AdClosed)(JNIEnv*, jclass) {
    post("AdClosed", [] { Events::notifications().dispatch("AdClosed"); });
}

HOST_REPORT(pauseTessoGame)(JNIEnv*, jclass) { Director::In().stopAnimation(); }

HOST_REPORT(resumeTessoGame)(JNIEnv*, jclass) { Director::In().startAnimation(); }

HOST_REPORT(shareResult)(JNIEnv*, jclass, jboolean shared) {
    // Unlike the callback for videos, this one stays set after it has run.
    post("shareResult", [shared] { run(ADSdk::getInstance()->shareCallback, shared != JNI_FALSE); });
}

HOST_REPORT(getLoginResult)(JNIEnv* env, jclass, jstring identity) {
    post("getLoginResult", [identity = host::toText(env, identity)] {
        SocialAccountUserInfo account;
        // The callback is told about a failed sign-in too; it must look at the flag before it uses
        // the account.
        const bool signedIn = account.encryption(identity);
        run(ADSdk::getInstance()->m_loginCallBack, signedIn, account);
    });
}

HOST_REPORT(uploadThirdPartyUserName)(JNIEnv* env, jclass, jstring name) {
    // Only stored here: WelcomeLayer_async::finish() sends the name to the server once the
    // player's data is loaded.
    post("uploadThirdPartyUserName", [name = host::toText(env, name)] { ADSdk::getInstance()->socialUserName = name; });
}

// Not logged, as it arrives every second.
HOST_REPORT(onPingResult)(JNIEnv*, jclass, jint milliseconds) {
    // The lambda is mutable because listeners get a plain pointer to its copy of the number. They
    // must read it during the dispatch, as the copy is gone afterwards.
    Scheduler::In().performOnMainThread(
        [milliseconds = int(milliseconds)]() mutable { Events::In().dispatch("pingNum", &milliseconds); });
}

HOST_REPORT(onDeepLinkResult)(JNIEnv* env, jclass, jstring link) {
    // The link is stored before the event, so code that wasn't listening at this moment can still
    // read it.
    post("onDeepLinkResult", [link = host::toText(env, link)]() mutable {
        ADSdk::getInstance()->deepLinkText = link;
        Events::In().dispatch("deepLinkResult", &link);
    });
}

HOST_REPORT(checkWordsResult)(JNIEnv* env, jclass, jboolean allowed, jstring text) {
    post("checkWordsResult", [allowed, text = host::toText(env, text)] {
        run(ADSdk::getInstance()->checkWordsCallback, allowed != JNI_FALSE, text);
    });
}

HOST_REPORT(getTaskReward)(JNIEnv* env, jclass, jstring kind, jint amount) {
    post("getTaskReward", [kind = host::toText(env, kind), amount] {
        // "coins" selects the coins; every other kind is paid in diamonds.
        const auto grant =
            kind == "coins" ? &GameDataBaseManager::addCoin_network : &GameDataBaseManager::addDaimond_network;
        (GameDataBaseManager::getInstance()->*grant)(amount, "taskReward", nullptr, {.isShown = true});
    });
}

HOST_REPORT(showToast)(JNIEnv* env, jclass, jstring text) {
    post("showToast", [text = host::toText(env, text)] { TipsNode::show(text); });
}

HOST_REPORT(PingTestResult)(JNIEnv* env, jclass, jstring server) {
    post("PingTestResult", [server = host::toText(env, server)] {
        // The address is set first, so that the new connection can use it.
        HttpDataManager::setAdressString(server);
        UserLoginUtils_requestConnect::createSocketConnect();
    });
}
}
