#pragma once

#include <jni.h>

#include <string>

#include "kit/Value.h"

// Converts strings between C++ and Java, with Java's own UTF-8 converter: JNI's functions use a modified UTF-8, which
// breaks an emoji in a player's name.
namespace host {

inline jstring toJava(JNIEnv* java, const std::string& text) {
    const jbyteArray bytes = java->NewByteArray(jsize(text.size()));
    java->SetByteArrayRegion(bytes, 0, jsize(text.size()), reinterpret_cast<const jbyte*>(text.data()));
    const jclass type = java->FindClass("java/lang/String");
    const jmethodID make = java->GetMethodID(type, "<init>", "([BLjava/lang/String;)V");
    return static_cast<jstring>(java->NewObject(type, make, bytes, java->NewStringUTF("UTF-8")));
}

// Null gives an empty string.
inline std::string toText(JNIEnv* java, jstring text) {
    if (!text) return {};
    const jmethodID getBytes = java->GetMethodID(java->GetObjectClass(text), "getBytes", "(Ljava/lang/String;)[B");
    const auto bytes = static_cast<jbyteArray>(java->CallObjectMethod(text, getBytes, java->NewStringUTF("UTF-8")));
    std::string result(size_t(java->GetArrayLength(bytes)), '\0');
    java->GetByteArrayRegion(bytes, 0, jsize(result.size()), reinterpret_cast<jbyte*>(result.data()));
    return result;
}

}  // namespace host

// A new HashMap with the ints, floats and texts of the map; entries of other kinds are left out.
jobject createJavaMapObject(JNIEnv* java, const Value::Map& map);
