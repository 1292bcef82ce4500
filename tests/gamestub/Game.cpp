/*
 * Takes the place of the game's library when the host is tested. The JNI functions turn every call
 * from Java into words and append them to one shared text, which takeCallbacks hands to a test and
 * empties. gameMain serves the other case, a program started by the host: it prints its options,
 * finds out whether a host answers, asks it to exit, and steps the Director until that has ended.
 */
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

// Guards the text, because callbacks arrive on another thread than the one that reads them.
std::mutex mutex;
std::string callbacks;

// Holds the lock for a whole callback, so that the words of two can't mix. Each part is followed
// by a space, even an empty one, and the tests compare the text exactly: an empty argument shows
// as two spaces.
void record(std::initializer_list<std::string> parts) {
    const std::lock_guard lock(mutex);
    for (const std::string& part : parts) callbacks += part + ' ';
    // On Linux the main thread's id equals that of the process. The added words make a comparison
    // fail if a callback that belongs on another thread runs here.
    if (gettid() == getpid()) callbacks += "on the main thread ";
}

std::string boolText(jboolean value) { return value ? "true" : "false"; }

}  // namespace

// Reads and empties the text under one lock, so that no callback gets lost or is returned twice.
std::string takeCallbacks() {
    const std::lock_guard lock(mutex);
    return std::exchange(callbacks, {});
}

int gameMain(const GameOptions* options) {
    // Has no line break, because the puts that follow on either way out complete the line.
    std::printf("%s %s %s %s", options->packageFolder.c_str(), options->profileFolder.c_str(),
                options->serverAddress.c_str(), options->offscreen ? "offscreen" : "in a window");
    // Without a host the call returns the default, false. The exit code 7 tells this case apart
    // from a normal end.
    if (!host::call<bool>("isNetworkConnected")) return std::puts(" without a host"), 7;

    host::call("exitGame");
    // The first call merely makes the host show its request to press again; the second one
    // confirms.
    host::call("exitGame");
    // Goes on stepping, since the end arrives through the Director some time after the request.
    while (!Director::In().isEnded()) {
        Director::In().step();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return std::puts(" with a host"), 0;
}

extern "C" {

// The JVM finds these functions by their names, which consist of the Java class and method. A
// changed name, even of an odd spelling, would no longer match its Java declaration.
JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_PingTestResult(JNIEnv* env, jclass, jstring host) {
    record({"PingTestResult", host::toText(env, host)});
}
JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_getLoginResult(JNIEnv* env, jclass, jstring identity) {
    record({"getLoginResult", host::toText(env, identity)});
}
JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_uploadThirdPartyUserName(JNIEnv* env, jclass,
                                                                                       jstring name) {
    record({"uploadThirdPartyUserName", host::toText(env, name)});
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
JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_checkWordsResult(JNIEnv* env, jclass, jboolean allowed,
                                                                               jstring text) {
    record({"checkWordsResult", boolText(allowed), host::toText(env, text)});
}
JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_shareResult(JNIEnv*, jclass, jboolean shared) {
    record({"shareResult", boolText(shared)});
}
JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_onNetStateChanged(JNIEnv* env, jclass, jstring state) {
    record({"onNetStateChanged", host::toText(env, state)});
}
JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_onDeepLinkResult(JNIEnv* env, jclass, jstring link) {
    record({"onDeepLinkResult", host::toText(env, link)});
}
// Recorded as the kind and then the amount, for example "getTaskReward coins 50".
JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_getTaskReward(JNIEnv* env, jclass, jstring kind,
                                                                            jint amount) {
    record({"getTaskReward", host::toText(env, kind), std::to_string(amount)});
}
JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_showToast(JNIEnv* env, jclass, jstring text) {
    record({"showToast", host::toText(env, text)});
}
JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_pauseTessoGame(JNIEnv*, jclass) {
    record({"pauseTessoGame"});
}
JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_resumeTessoGame(JNIEnv*, jclass) {
    record({"resumeTessoGame"});
}
}
