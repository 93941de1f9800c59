#pragma once

#include <string>

/// The battle's options, which stand as JSON in the replay's layout. The first replay decides them for the process.
struct VeskWarProcessOption {
    /// 1: each buff of the opening turn waits for the one before, and the camera goes to it.
    static inline int BUFF_ROUND_TYPE = 0;
    static inline bool IS_PARSE_COMPLETED = false;

    static void ParseOption(const std::string& text);
};
