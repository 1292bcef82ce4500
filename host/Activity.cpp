#include "host/Activity.h"

#include <langinfo.h>

#include <clocale>
#include <cstdlib>
#include <vector>

#include "engine/host/Java.h"
#include "kit/Log.h"

namespace {

JNIEnv* startJava() {
    // The terminal's signals stay with the game, and a crash ends it at once: Java's report of one in the memory would
    // wait for minutes. No other program looks into it. Then all that makes for a quick start.
    std::vector<JavaVMOption> options;
    for (const char* option : {"-Xrs", "-XX:+SuppressFatalErrorMessage", "-XX:+DisableAttachMechanism", "-Xshare:auto",
                               "-XX:TieredStopAtLevel=1", "-XX:+UseSerialGC", "-Xmx64m", "-XX:-UsePerfData",
                               "-Djava.class.path=" ACTIVITY_JAR})
        options.push_back({const_cast<char*>(option), nullptr});
    JavaVMInitArgs arguments{JNI_VERSION_10, jint(options.size()), options.data(), JNI_FALSE};

    // Java switches the whole process to the player's locale, and numbers would be written with a comma. In a locale
    // without Chinese letters, or one that isn't installed, it would find no file in a folder that is named with them.
    const std::string locale = std::setlocale(LC_ALL, nullptr);
    if (!std::setlocale(LC_ALL, "") || nl_langinfo(CODESET) != std::string("UTF-8")) setenv("LC_ALL", "C.UTF-8", 1);
    JavaVM* machine = nullptr;
    JNIEnv* java = nullptr;
    if (JNI_CreateJavaVM(&machine, reinterpret_cast<void**>(&java), &arguments) != JNI_OK) java = nullptr;
    std::setlocale(LC_ALL, locale.c_str());
    return java;
}

// The main thread's; a process has one Java machine in its life.
JNIEnv* java() {
    static JNIEnv* const java = startJava();
    return java;
}

jstring toArgument(JNIEnv* java, const std::string& text) { return host::toJava(java, text); }
jboolean toArgument(JNIEnv*, bool value) { return value; }

template <class... Arguments>
bool callActivity(const char* method, const char* signature, const Arguments&... arguments) {
    JNIEnv* const java = ::java();
    if (!java) return false;
    const jclass type = java->FindClass("com/valdro/brelkit/ValdroActivity");
    const jmethodID found = type ? java->GetStaticMethodID(type, method, signature) : nullptr;
    if (found) java->CallStaticVoidMethod(type, found, toArgument(java, arguments)...);
    if (!java->ExceptionCheck()) return true;
    java->ExceptionDescribe();
    return false;
}

}  // namespace

bool activity::start(const Options& options) {
    const bool started = callActivity("start", "(Ljava/lang/String;Ljava/lang/String;ZZ)V", options.profileFolder,
                                      options.game, options.isDesktop, options.polled);
    if (!started) Log::error("The host activity doesn't start");
    return started;
}

void activity::end() { callActivity("end", "()V"); }
