/*
 * Builds texts from printf formats and passes log lines to a replaceable sink or, without one, to
 * the error output. The variadic functions share `formatList`, which runs the format twice: to
 * measure, then to write.
 */
#include "engine/services/Log.h"

#include <cstdarg>
#include <cstdio>
#include <cstdlib>

namespace
{
std::function<void(const std::string&)>& sink()
{
    static std::function<void(const std::string&)> current;
    return current;
}

std::string formatList(const char* format, va_list arguments)
{
    va_list again;
    // Each run uses up its list, so the first gets a copy.
    va_copy(again, arguments);
    const int length = std::vsnprintf(nullptr, 0, format, again);
    va_end(again);
    if (length <= 0)
        return {};
    std::string text(static_cast<size_t>(length), '\0');
    // The size includes the closing zero, which falls on the string's own: "abc" needs 4.
    std::vsnprintf(text.data(), text.size() + 1, format, arguments);
    return text;
}
} // namespace

void logLine(const char* format, ...)
{
    va_list arguments;
    va_start(arguments, format);
    const std::string line = formatList(format, arguments);
    va_end(arguments);
    if (sink())
        sink()(line);
    else
        std::fprintf(stderr, "%s\n", line.c_str());
}

void traceLine(const char* format, ...)
{
    if (!std::getenv("VESK_TRACE"))
        return;
    va_list arguments;
    va_start(arguments, format);
    // Passed as an argument, so a percent sign in the finished text isn't read as a format.
    logLine("%s", formatList(format, arguments).c_str());
    va_end(arguments);
}

void setLogSink(std::function<void(const std::string&)> newSink)
{
    sink() = std::move(newSink);
}

std::string format(const char* format, ...)
{
    va_list arguments;
    va_start(arguments, format);
    std::string text = formatList(format, arguments);
    va_end(arguments);
    return text;
}
