#pragma once

/// The server's refusal of what it no longer has.
inline constexpr const char* kGone = "101";
