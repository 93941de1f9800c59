#include <cstdio>
#include <cstdlib>
#include <gtest/gtest.h>
#include <sanitizer/lsan_interface.h>
#include <unistd.h>

#ifdef __SANITIZE_ADDRESS__
/// Once the game's own objects are gone, the program ends. What the sanitizer would still tidy up takes longer than
/// many a test.
[[gnu::constructor(101)]] static void endSoon()
{
    on_exit(
        [](int status, void*) {
            std::fflush(nullptr); // a leak ends the program here
            __lsan_do_leak_check();
            _exit(status);
        },
        nullptr);
}
#endif

int main(int argc, char** argv)
{
    setlinebuf(stdout); // a crash leaves no time to write the rest
    testing::InitGoogleTest(&argc, argv);
    return RUN_ALL_TESTS();
}
