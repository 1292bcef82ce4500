#include <unistd.h>

#include <cstdio>
#include <mutex>
#include <thread>

#include "engine/host/GameMain.h"
#include "engine/host/Host.h"
#include "engine/host/Java.h"
#include "engine/loop/Director.h"
#include "tests/gamestub/Callbacks.h"

// A stub of the game's library: records the host's callbacks, and asks the host to exit.
namespace {

std::mutex mutex;
std::string callbacks;

void record(std::initializer_list<std::string> parts) {
    const std::lock_guard lock(mutex);
    for (const std::string& part : parts) callbacks += part + ' ';
    if (gettid() == getpid()) callbacks += "on the main thread ";
}

std::string boolText(jboolean value) { return value ? "true" : "false"; }

}  // namespace

std::string takeCallbacks() {
    const std::lock_guard lock(mutex);
    return std::exchange(callbacks, {});
}

int gameMain(const GameOptions* options) {
    std::printf("%s %s %s %s", options->packageFolder.c_str(), options->profileFolder.c_str(),
                options->serverAddress.c_str(), options->offscreen ? "offscreen" : "in a window");
    if (!host::call<bool>("isNetworkConnected")) return std::puts(" without a host"), 7;

    host::call("exitGame");
    host::call("exitGame");
    while (!Director::In().isEnded()) {
        Director::In().step();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return std::puts(" with a host"), 0;
}

extern "C" {

JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_PingTestResult(JNIEnv* java, jclass, jstring host) {
    record({"PingTestResult", host::toText(java, host)});
}
JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_getLoginResult(JNIEnv* java, jclass, jstring identity) {
    record({"getLoginResult", host::toText(java, identity)});
}
JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_uploadThirdPartyUserName(JNIEnv* java, jclass,
                                                                                       jstring name) {
    record({"uploadThirdPartyUserName", host::toText(java, name)});
}
JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_onPingResult(JNIEnv*, jclass, jint milliseconds) {
    record({"onPingResult", std::to_string(milliseconds)});
}
JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_VideoShowed(JNIEnv*, jclass) { record({"VideoShowed"}); }
JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_WatchedVedio(JNIEnv*, jclass, jboolean watched) {
    record({"WatchedVedio", boolText(watched)});
}
JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_AdShowed(JNIEnv*, jclass) { record({"AdShowed"}); }
JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_AdClosed(JNIEnv*, jclass) { record({"AdClosed"}); }
JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_checkWordsResult(JNIEnv* java, jclass, jboolean allowed,
                                                                               jstring text) {
    record({"checkWordsResult", boolText(allowed), host::toText(java, text)});
}
JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_shareResult(JNIEnv*, jclass, jboolean shared) {
    record({"shareResult", boolText(shared)});
}
JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_onNetStateChanged(JNIEnv* java, jclass, jstring state) {
    record({"onNetStateChanged", host::toText(java, state)});
}
JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_onDeepLinkResult(JNIEnv* java, jclass, jstring link) {
    record({"onDeepLinkResult", host::toText(java, link)});
}
JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_getTaskReward(JNIEnv* java, jclass, jstring kind,
                                                                            jint amount) {
    record({"getTaskReward", host::toText(java, kind), std::to_string(amount)});
}
JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_showToast(JNIEnv* java, jclass, jstring text) {
    record({"showToast", host::toText(java, text)});
}
JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_pauseTessoGame(JNIEnv*, jclass) {
    record({"pauseTessoGame"});
}
JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_resumeTessoGame(JNIEnv*, jclass) {
    record({"resumeTessoGame"});
}
}
