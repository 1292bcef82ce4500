#include "engine/host/Host.h"

#include <cstring>
#include <vector>

#include "engine/host/Java.h"
#include "engine/loop/Director.h"
#include "engine/tree/Scheduler.h"
#include "kit/Log.h"

namespace {

constexpr const char* activityClass = "com/valdro/brelkit/ValdroActivity";

// The JVM that has loaded this library; null in most tests.
JavaVM* jvm = nullptr;

JNIEnv* javaOfThisThread() {
    JNIEnv* java = nullptr;
    if (jvm) jvm->GetEnv(reinterpret_cast<void**>(&java), JNI_VERSION_10);
    return java;
}

// Scope of local JNI references: its end releases them and clears a pending exception.
class Frame {
public:
    explicit Frame(JNIEnv* java) : java(java) { java->PushLocalFrame(32); }
    ~Frame() {
        java->ExceptionClear();
        java->PopLocalFrame(nullptr);
    }
    Frame(const Frame&) = delete;
    Frame& operator=(const Frame&) = delete;

private:
    JNIEnv* java;
};

jobject boxed(JNIEnv* java, const char* typeName, const char* signature, jvalue number) {
    const jclass type = java->FindClass(typeName);
    return java->CallStaticObjectMethodA(type, java->GetStaticMethodID(type, "valueOf", signature), &number);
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

jobject toObject(JNIEnv* java, const Value& value) {
    switch (value.kind()) {
        case Value::Kind::Int: return boxed(java, "java/lang/Integer", "(I)Ljava/lang/Integer;", {.i = value.toInt()});
        case Value::Kind::Float: return boxed(java, "java/lang/Float", "(F)Ljava/lang/Float;", {.f = value.toFloat()});
        default: return host::toJava(java, value.toText());
    }
}

jvalue toArgument(JNIEnv* java, const Value& value) {
    switch (value.kind()) {
        case Value::Kind::Bool: return {.z = value.toBool()};
        case Value::Kind::Int: return {.i = value.toInt()};
        case Value::Kind::Text: return {.l = host::toJava(java, value.toText())};
        default: return {.l = createJavaMapObject(java, value.toMap())};
    }
}

Value callObject(JNIEnv* java, jobject object, jmethodID method, char resultType, const jvalue* arguments) {
    switch (resultType) {
        case 'V': java->CallVoidMethodA(object, method, arguments); return {};
        case 'Z': return java->CallBooleanMethodA(object, method, arguments) != JNI_FALSE;
        case 'I': return int(java->CallIntMethodA(object, method, arguments));
        default: return host::toText(java, static_cast<jstring>(java->CallObjectMethodA(object, method, arguments)));
    }
}

}  // namespace

jobject createJavaMapObject(JNIEnv* java, const Value::Map& map) {
    const jclass type = java->FindClass("java/util/HashMap");
    const jobject object = java->NewObject(type, java->GetMethodID(type, "<init>", "()V"));
    const jmethodID put = java->GetMethodID(type, "put", "(Ljava/lang/Object;Ljava/lang/Object;)Ljava/lang/Object;");
    for (const auto& [key, value] : map) {
        const char* kind = nameOfKind(value);
        if (!kind) continue;
        const Frame entry(java);
        java->CallObjectMethod(object, put, host::toJava(java, key), toObject(java, value));
        Log::info("Property for the host: %s = %s %s", key.c_str(), kind, value.toText().c_str());
    }
    return object;
}

Value host::callMethod(const char* name, const char* signature, const Value::List& arguments) {
    JNIEnv* java = javaOfThisThread();
    if (!java) return {};
    const Frame frame(java);

    const jclass type = java->FindClass(activityClass);
    const jmethodID getObj = type ? java->GetStaticMethodID(type, "getObj", "()Ljava/lang/Object;") : nullptr;
    const jobject activity = getObj ? java->CallStaticObjectMethod(type, getObj) : nullptr;
    const jmethodID method = activity ? java->GetMethodID(type, name, signature) : nullptr;
    if (!method) return {};

    std::vector<jvalue> converted;
    for (const Value& argument : arguments) converted.push_back(toArgument(java, argument));
    const char* result = std::strchr(signature, ')') + 1;
    const Value answer = callObject(java, activity, method, *result, converted.data());
    if (!java->ExceptionCheck()) return answer;
    Log::error("The host's method %s%s has thrown an exception", name, signature);
    java->ExceptionDescribe();
    return {};
}

extern "C" {

JNIEXPORT jint JNICALL JNI_OnLoad(JavaVM* loadedBy, void*) {
    jvm = loadedBy;
    return JNI_VERSION_10;
}

// The host calls this, on one of its threads, when the player exits the game.
JNIEXPORT void JNICALL Java_com_valdro_brelkit_ValdroActivity_quit(JNIEnv*, jclass) {
    Scheduler::In().performOnMainThread([] { Director::In().end(); });
}
}
