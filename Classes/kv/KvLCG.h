#pragma once

#include <cstdint>

/// Random numbers from 0 to a range that are the same for the same seed, so that a player sees the same picture again.
class KvLCG
{
public:
    KvLCG(uint64_t seed, uint64_t range) : mSeed(seed), mModulus(range + 1) {}

    uint32_t rand()
    {
        mSeed = mSeed * 1103515245 + 12345;
        const uint64_t divisor = 2 * mModulus;
        const uint32_t value = divisor ? static_cast<uint32_t>(mSeed / divisor) : 0;
        return mModulus ? static_cast<uint32_t>(value % mModulus) : value;
    }
    void reseed(uint64_t seed) { mSeed = seed; }
    uint64_t getseed() const { return mSeed; }

private:
    uint64_t mSeed;
    uint64_t mModulus;
};
