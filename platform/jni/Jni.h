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

/// The publisher edition's activity, which gets the calls of `editionMethods()` from now on.
void setEditionActivity(JNIEnv* env, jobject activity);

/// The thread that drives the game; any, while no game runs.
bool isGameThread();
/// Does what Java asks for: at once on the game's thread, in its next frame for any other one, which the log tells.
void inGame(std::string_view exported, const std::function<void()>& work);

/// One line in the log, however often the same happens.
void logOnce(const std::string& line);
} // namespace jni
