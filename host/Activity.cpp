#include "host/Activity.h"

#include <langinfo.h>

#include <clocale>
#include <cstdlib>
#include <vector>

#include "engine/host/Java.h"
#include "kit/Log.h"

namespace {

JNIEnv* startJava() {
    // In this order: the JVM leaves signals to the game; a crash ends the process at once, because the JVM's report of
    // a memory error could hang for minutes; no other program attaches to it. The others save time and memory.
    std::vector<JavaVMOption> options;
    for (const char* option : {"-Xrs", "-XX:+SuppressFatalErrorMessage", "-XX:+DisableAttachMechanism", "-Xshare:auto",
                               "-XX:TieredStopAtLevel=1", "-XX:+UseSerialGC", "-Xmx64m", "-XX:-UsePerfData",
                               "-Djava.class.path=" ACTIVITY_JAR})
        options.push_back({const_cast<char*>(option), nullptr});
    JavaVMInitArgs arguments{JNI_VERSION_10, jint(options.size()), options.data(), JNI_FALSE};

    // The JVM switches the process to the user's locale, maybe with a decimal comma, so the old one is restored below.
    // In a locale without UTF-8, or one that isn't installed, Java finds no file whose path has Chinese characters.
    const std::string locale = std::setlocale(LC_ALL, nullptr);
    if (!std::setlocale(LC_ALL, "") || nl_langinfo(CODESET) != std::string("UTF-8")) setenv("LC_ALL", "C.UTF-8", 1);
    JavaVM* machine = nullptr;
    JNIEnv* env = nullptr;
    if (JNI_CreateJavaVM(&machine, reinterpret_cast<void**>(&env), &arguments) != JNI_OK) env = nullptr;
    std::setlocale(LC_ALL, locale.c_str());
    return env;
}

// JNI environment of the main thread. A process can create only one JVM.
JNIEnv* getEnv() {
    static JNIEnv* const env = startJava();
    return env;
}

jstring toArgument(JNIEnv* env, const std::string& text) { return host::toJava(env, text); }
jboolean toArgument(JNIEnv*, bool value) { return value; }

template <class... Arguments>
bool callActivity(const char* method, const char* signature, const Arguments&... arguments) {
    JNIEnv* const env = getEnv();
    if (!env) return false;
    const jclass type = env->FindClass("com/valdro/brelkit/ValdroActivity");
    const jmethodID found = type ? env->GetStaticMethodID(type, method, signature) : nullptr;
    if (found) env->CallStaticVoidMethod(type, found, toArgument(env, arguments)...);
    if (!env->ExceptionCheck()) return true;
    env->ExceptionDescribe();
    return false;
}

}  // namespace

bool activity::start(const Options& options) {
    const bool started = callActivity("start", "(Ljava/lang/String;Ljava/lang/String;ZZ)V", options.profileFolder,
                                      options.game, options.isDesktop, options.polled);
    if (!started) Log::error("can't start the host activity");
    return started;
}

void activity::end() { callActivity("end", "()V"); }
