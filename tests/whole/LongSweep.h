#pragma once

#include "tests/whole/Evening.h"
#include "tests/whole/Pressing.h"

/// Takes minutes a way in, and so only runs by hand: WAYS=MailBox ./test Answers
class LongSweep : public Evening, public testing::WithParamInterface<int>
{
protected:
    /// The trial finds nothing on this share's ways in.
    void sweep(const std::function<std::string(const std::string& way)>& trial)
    {
        if (!std::getenv("WAYS"))
            GTEST_SKIP() << "takes minutes a way: choose some by WAYS=MailBox";
        enterHub();
        EXPECT_EQ(onEachWay(GetParam(), trial), "");
    }
};
