/*
 * Tests the host from the game's side. gameMain prints the options it has received, calls the host
 * and then steps the director until it has ended. The exported functions are called from Java;
 * each turns its arguments into words and passes them to note, which appends them to one shared
 * text. takeReports hands that text over and empties it, and a mutex guards it because reports and
 * their collection can happen on different threads.
 */
#include <unistd.h>

#include <cstdio>
#include <mutex>
#include <thread>

#include "engine/host/GameMain.h"
#include "engine/host/Host.h"
#include "engine/host/Java.h"
#include "engine/loop/Director.h"
#include "tests/listener/Reports.h"

// A stub of the game's library: records the host's callbacks, and asks the host to exit.
namespace {

std::mutex mutex;
// The words in the order of their arrival, each with a space behind it. Access it only with the
// mutex locked.
std::string reports;

// The lock is held for the whole report, so the words of two reports can't mix. For example, a
// shared result adds "shareResult true ".
void note(std::initializer_list<std::string> words) {
    const std::lock_guard lock(mutex);
    for (const std::string& word : words) reports += word + ' ';
    // On Linux only the main thread has the id of the process, so this marks reports that are
    // delivered on that thread.
    if (gettid() == getpid()) reports += "from inside the game's call ";
}

// A jboolean is an unsigned 8-bit number, which would not be readable as such in the text.
std::string truth(jboolean value) { return value ? "true" : "false"; }

}  // namespace

std::string takeReports() {
    const std::lock_guard lock(mutex);
    // Taking and clearing happen under one lock, so a report that arrives meanwhile is neither
    // lost nor returned twice.
    return std::exchange(reports, {});
}

// Prints no line break yet: each of the two ways out completes the line with its own ending.
int gameMain(const GameOptions* options) {
    std::printf("%s %s %s %s", options->packageFolder.c_str(), options->profileFolder.c_str(),
                options->serverAddress.c_str(), options->offscreen ? "offscreen" : "in a window");
    // The comma operator discards the result of puts, so the function returns 7 without a
    // connection and 0 after a normal end.
    if (!host::call<bool>("isNetworkConnected")) return std::puts(" alone"), 7;

    // Asks twice, so the host has to cope with a repeated request as well.
    host::call("exitGame");
    host::call("exitGame");
    // The request to exit takes effect through the director, which has to be stepped for that. The
    // short sleep keeps the loop from occupying a processor core.
    while (!Director::In().isEnded()) {
        Director::In().step();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return std::puts(" with a host"), 0;
}

extern "C" {

// Java finds these functions by names made of package, class and method, so a name can only change
// together with its Java declaration. The jclass parameter belongs to a static method. Strings are
// converted with the environment passed in, which is valid only on the calling thread.
JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_PingTestResult(JNIEnv* java, jclass, jstring host) {
    note({"PingTestResult", host::toText(java, host)});
}
JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_getLoginResult(JNIEnv* java, jclass, jstring identity) {
    note({"getLoginResult", host::toText(java, identity)});
}
JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_uploadThirdPartyUserName(JNIEnv* java, jclass,
                                                                                       jstring name) {
    note({"uploadThirdPartyUserName", host::toText(java, name)});
}
JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_onPingResult(JNIEnv*, jclass, jint milliseconds) {
    note({"onPingResult", std::to_string(milliseconds)});
}
JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_VideoShowed(JNIEnv*, jclass) { note({"VideoShowed"}); }
// The spelling is part of the name that Java looks up.
JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_WatchedVedio(JNIEnv*, jclass, jboolean watched) {
    note({"WatchedVedio", truth(watched)});
}
JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_AdShowed(JNIEnv*, jclass) { note({"AdShowed"}); }
JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_AdClosed(JNIEnv*, jclass) { note({"AdClosed"}); }
JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_checkWordsResult(JNIEnv* java, jclass, jboolean allowed,
                                                                               jstring text) {
    note({"checkWordsResult", truth(allowed), host::toText(java, text)});
}
JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_shareResult(JNIEnv*, jclass, jboolean shared) {
    note({"shareResult", truth(shared)});
}
JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_onNetStateChanged(JNIEnv* java, jclass, jstring state) {
    note({"onNetStateChanged", host::toText(java, state)});
}
JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_onDeepLinkResult(JNIEnv* java, jclass, jstring link) {
    note({"onDeepLinkResult", host::toText(java, link)});
}
// The kind comes before the amount: 5 of a kind "coins" are reported as "getTaskReward coins 5 ".
JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_getTaskReward(JNIEnv* java, jclass, jstring kind,
                                                                            jint amount) {
    note({"getTaskReward", host::toText(java, kind), std::to_string(amount)});
}
JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_showToast(JNIEnv* java, jclass, jstring words) {
    note({"showToast", host::toText(java, words)});
}
JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_pauseTessoGame(JNIEnv*, jclass) {
    note({"pauseTessoGame"});
}
JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_resumeTessoGame(JNIEnv*, jclass) {
    note({"resumeTessoGame"});
}
}
