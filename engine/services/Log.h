#pragma once

#include <functional>
#include <string>

/// Writes one line to the log. The format is always a literal of ours, never a text from outside.
void logLine(const char* format, ...) __attribute__((format(printf, 1, 2)));

/// The same for routine steps, which only a developer on their trail wants to read: silent unless VESK_TRACE is set.
void traceLine(const char* format, ...) __attribute__((format(printf, 1, 2)));

/// Where log lines go instead of the error output; tests listen here. Null restores the default.
void setLogSink(std::function<void(const std::string&)> sink);

/// A text built like printf does it, of any length. The format is always a literal of ours.
std::string format(const char* format, ...) __attribute__((format(printf, 1, 2)));
