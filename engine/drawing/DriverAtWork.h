#pragma once

// Graphics drivers and the desktop's libraries keep some memory to the end. That is not ours to free: what is allocated
// while one of these lives is left out of leak reports.
#ifdef __SANITIZE_ADDRESS__
#include <sanitizer/lsan_interface.h>
using DriverAtWork = __lsan::ScopedDisabler;
#else
struct DriverAtWork {
    ~DriverAtWork() {}
};
#endif
