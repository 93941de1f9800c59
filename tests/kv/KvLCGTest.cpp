/*
 * Checks that reseeding with the same number repeats the same draws, that fifty draws stay at or
 * below the upper bound, and that the widest range still yields a value.
 */
#include "kv/KvLCG.h"

#include <gtest/gtest.h>

TEST(KvLCGTest, TheSameSeedDrawsTheSame)
{
    KvLCG numbers(0, 5);
    EXPECT_EQ(numbers.rand(), 2u);
    EXPECT_EQ(numbers.getseed(), 12345u);

    std::vector<uint32_t> drawn;
    numbers.reseed(77);
    for (int i = 0; i < 50; ++i)
        drawn.push_back(numbers.rand());
    EXPECT_LE(*std::max_element(drawn.begin(), drawn.end()), 5u);
    numbers.reseed(77);
    for (uint32_t expected : drawn)
        EXPECT_EQ(numbers.rand(), expected);

    // The widest ranges have no divisor left.
    EXPECT_EQ(KvLCG(1, UINT64_MAX).rand(), 0u);
}
