/*
 * Calls methods of the host's activity through JNI and carries the host's quit request back to the
 * game. callMethod() fetches the activity, converts the arguments, calls the method by name and
 * signature, and converts the answer before its local references are released. All of this depends
 * on the JVM pointer that JNI_OnLoad stores; while that is null, calls give an empty value.
 */
#include "engine/host/Host.h"

#include <cstring>
#include <vector>

#include "engine/host/Java.h"
#include "engine/loop/Director.h"
#include "engine/tree/Scheduler.h"
#include "kit/Log.h"

namespace {

constexpr const char* activityClass = "com/valdro/brelkit/ValdroActivity";

// The JVM that has loaded this library; null without a host.
JavaVM* jvm = nullptr;

JNIEnv* getEnvOfThisThread() {
    JNIEnv* env = nullptr;
    // A thread that isn't attached to the JVM gets null here, the same as without a host.
    if (jvm) jvm->GetEnv(reinterpret_cast<void**>(&env), JNI_VERSION_10);
    return env;
}

// Scope of local JNI references: its end releases them and clears a pending exception.
class Frame {
public:
    // Room for 32 references is reserved up front; it isn't a hard limit.
    explicit Frame(JNIEnv* env) : env(env) { env->PushLocalFrame(32); }
    ~Frame() {
        // Few JNI functions may be called while an exception is pending, so none may outlive the
        // scope.
        env->ExceptionClear();
        // Null means that no reference is handed to the outer frame: convert results to C++ values
        // before the scope ends.
        env->PopLocalFrame(nullptr);
    }
    // A copy would pop the frame twice.
    Frame(const Frame&) = delete;
    Frame& operator=(const Frame&) = delete;

private:
    JNIEnv* env;
};

// A HashMap holds only objects, so numbers go through the static valueOf() of their Java class.
jobject boxed(JNIEnv* env, const char* typeName, const char* signature, jvalue number) {
    const jclass type = env->FindClass(typeName);
    return env->CallStaticObjectMethodA(type, env->GetStaticMethodID(type, "valueOf", signature), &number);
}

// Null for kinds that analytics don't support.
const char* nameOfKind(const Value& value) {
    switch (value.kind()) {
        case Value::Kind::Int: return "int";
        case Value::Kind::Float: return "float";
        case Value::Kind::Text: return "text";
        default: return nullptr;
    }
}

jobject toObject(JNIEnv* env, const Value& value) {
    switch (value.kind()) {
        case Value::Kind::Int: return boxed(env, "java/lang/Integer", "(I)Ljava/lang/Integer;", {.i = value.toInt()});
        case Value::Kind::Float: return boxed(env, "java/lang/Float", "(F)Ljava/lang/Float;", {.f = value.toFloat()});
        default: return host::toJava(env, value.toText());
    }
}

// JNI reads the union member that the method's signature names, so the value's kind has to match
// it. host::call() derives both from the same C++ types.
jvalue toArgument(JNIEnv* env, const Value& value) {
    switch (value.kind()) {
        case Value::Kind::Bool: return {.z = value.toBool()};
        case Value::Kind::Int: return {.i = value.toInt()};
        case Value::Kind::Text: return {.l = host::toJava(env, value.toText())};
        default: return {.l = createJavaMapObject(env, value.toMap())};
    }
}

Value callObject(JNIEnv* env, jobject object, jmethodID method, char resultType, const jvalue* arguments) {
    switch (resultType) {
        case 'V': env->CallVoidMethodA(object, method, arguments); return {};
        case 'Z': return env->CallBooleanMethodA(object, method, arguments) != JNI_FALSE;
        case 'I': return int(env->CallIntMethodA(object, method, arguments));
        default: return host::toText(env, static_cast<jstring>(env->CallObjectMethodA(object, method, arguments)));
    }
}

}  // namespace

jobject createJavaMapObject(JNIEnv* env, const Value::Map& map) {
    const jclass type = env->FindClass("java/util/HashMap");
    const jobject object = env->NewObject(type, env->GetMethodID(type, "<init>", "()V"));
    const jmethodID put = env->GetMethodID(type, "put", "(Ljava/lang/Object;Ljava/lang/Object;)Ljava/lang/Object;");
    for (const auto& [key, value] : map) {
        const char* kind = nameOfKind(value);
        if (!kind) continue;
        // One frame for each entry keeps a large map from piling up references. The map itself
        // belongs to the caller's frame and survives. If an entry throws, the exception is cleared
        // and the next one is still tried.
        const Frame entry(env);
        env->CallObjectMethod(object, put, host::toJava(env, key), toObject(env, value));
        Log::info("Property for the host: %s = %s %s", key.c_str(), kind, value.toText().c_str());
    }
    return object;
}

Value host::callMethod(const char* name, const char* signature, const Value::List& arguments) {
    JNIEnv* env = getEnvOfThisThread();
    if (!env) return {};
    const Frame frame(env);

    const jclass type = env->FindClass(activityClass);
    // Each lookup runs only if the one before it succeeded, as a failed one leaves an exception
    // pending. `frame` clears that on return.
    const jmethodID getObj = type ? env->GetStaticMethodID(type, "getObj", "()Ljava/lang/Object;") : nullptr;
    const jobject activity = getObj ? env->CallStaticObjectMethod(type, getObj) : nullptr;
    const jmethodID method = activity ? env->GetMethodID(type, name, signature) : nullptr;
    if (!method) return {};

    std::vector<jvalue> converted;
    for (const Value& argument : arguments) converted.push_back(toArgument(env, argument));
    // The character after the parenthesis tells the result type: "(I)Z" gives 'Z', and a text
    // gives 'L'.
    const char* result = std::strchr(signature, ')') + 1;
    const Value answer = callObject(env, activity, method, *result, converted.data());
    // The answer means nothing if the method has thrown, so check before returning it.
    if (!env->ExceptionCheck()) return answer;
    Log::error("The host's method %s%s has thrown an exception", name, signature);
    env->ExceptionDescribe();
    return {};
}

extern "C" {

JNIEXPORT jint JNICALL JNI_OnLoad(JavaVM* loadedBy, void*) {
    jvm = loadedBy;
    // The lowest JNI version that the library needs; an older JVM refuses to load it.
    return JNI_VERSION_10;
}

// The host calls this, on one of its threads, when the player exits the game.
JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_quit(JNIEnv*, jclass) {
    // end() sets a plain bool that the main thread reads, so it has to run there. step() runs
    // posted calls even while the game is paused.
    Scheduler::In().performOnMainThread([] { Director::In().end(); });
}
}
