#pragma once

#include "platform/JavaLayer.h"

#include <jni.h>

#include <functional>
#include <string>
#include <string_view>

class Application;

/// A native method of the app's activity, under the name by which Java finds it.
#define ACTIVITY_NATIVE(Result, name) extern "C" JNIEXPORT Result JNICALL Java_kr_co_tolvane_Vesk_##name

/// The game that the library runs; the library's start defines it.
Application& phoneApplication();

namespace jni
{
/// Texts cross as UTF-16: JNI's own "UTF" functions speak a dialect that breaks emoji. A null text is empty, and what
/// is no valid text becomes U+FFFD.
std::string fromJava(JNIEnv* env, jstring text);
jstring toJava(JNIEnv* env, const std::string& text);

/// True when Java has thrown; the exception is dropped, since the game goes on.
bool hasThrown(JNIEnv* env);

/// The phone's language, which may change between two games of a process.
void takeLanguage(JNIEnv* env);

/// The publisher edition's activity, which gets the calls of `editionMethods()` from now on.
void setEditionActivity(jobject activity);

/// Does what Java tells: at once where no frames run or this thread runs them, else in the next frame. Before the game
/// has a home it waits for that.
void tell(const std::function<void()>& work);
/// The same for a call that wants an answer: it waits for the end of the frame, for a second at most.
JavaValue ask(const std::function<JavaValue()>& work);

/// One line in the log, however often the same happens.
void logOnce(const std::string& line);
} // namespace jni
