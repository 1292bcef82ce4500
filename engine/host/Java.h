#pragma once

#include <jni.h>

#include <string>

#include "kit/Value.h"

// Converts strings between C++ and Java, with Java's own UTF-8 converter: JNI's functions use a modified UTF-8, which
// breaks an emoji in a player's name.
namespace host {

inline jstring toJava(JNIEnv* env, const std::string& text) {
    const jbyteArray bytes = env->NewByteArray(jsize(text.size()));
    env->SetByteArrayRegion(bytes, 0, jsize(text.size()), reinterpret_cast<const jbyte*>(text.data()));
    const jclass type = env->FindClass("java/lang/String");
    const jmethodID make = env->GetMethodID(type, "<init>", "([BLjava/lang/String;)V");
    return static_cast<jstring>(env->NewObject(type, make, bytes, env->NewStringUTF("UTF-8")));
}

// Null gives an empty string.
inline std::string toText(JNIEnv* env, jstring text) {
    if (!text) return {};
    const jmethodID getBytes = env->GetMethodID(env->GetObjectClass(text), "getBytes", "(Ljava/lang/String;)[B");
    const auto bytes = static_cast<jbyteArray>(env->CallObjectMethod(text, getBytes, env->NewStringUTF("UTF-8")));
    std::string result(size_t(env->GetArrayLength(bytes)), '\0');
    env->GetByteArrayRegion(bytes, 0, jsize(result.size()), reinterpret_cast<jbyte*>(result.data()));
    return result;
}

}  // namespace host

// A new HashMap with the ints, floats and texts of the map; entries of other kinds are left out.
jobject createJavaMapObject(JNIEnv* env, const Value::Map& map);
