#include <gtest/gtest.h>

#include <algorithm>
#include <array>
#include <chrono>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <map>
#include <regex>
#include <sanitizer/lsan_interface.h>
#include <string>
#include <sys/mman.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>
#include <vector>

// game_tests [WORD] runs the tests with that word in their names, each in a copy of this process and several at a time.
// The game is made of singletons, so no two tests can share a process; and starting the program anew takes longer than
// most tests. With options of its own, such as --gtest_filter, Google Test runs them here.

namespace
{
/// They take minutes, so they start first: the last of them would run on alone.
constexpr std::array kLongSuites{"AccountWalk",  "AnswersTest",    "DeedsTest",    "ErrandsTest",  "FullDiskTest",
                                 "IdleTest",     "LackingLayouts", "LanguageTest", "LayoutsTest",  "Meanwhile",
                                 "NewcomerTest", "OddRequests",    "RefusalsTest", "RepeatBattle", "Starts",
                                 "TwoBuyers",    "VeteranTest"};
constexpr unsigned kSeconds = 600, kLongSeconds = 1800;
constexpr int kLongAsShort = 10; // a long test takes the time of so many short ones
constexpr int kNoneFound = 2;

using Clock = std::chrono::steady_clock;

struct Case {
    std::string name;
    bool isLong = false;
    int output = -1;
    Clock::time_point start;

    int cost() const { return isLong ? kLongAsShort : 1; }
    double seconds() const { return std::chrono::duration<double>(Clock::now() - start).count(); }
};

std::vector<Case> casesWith(const std::string& word)
{
    std::vector<Case> cases;
    const testing::UnitTest& all = *testing::UnitTest::GetInstance();
    for (int i = 0; i < all.total_test_suite_count(); ++i) {
        const testing::TestSuite& suite = *all.GetTestSuite(i);
        const std::string of = suite.name();
        const bool isLong =
            std::ranges::any_of(kLongSuites, [&](const char* name) { return of.find(name) != std::string::npos; });
        for (int j = 0; j < suite.total_test_count(); ++j)
            if (const std::string name = of + "." + suite.GetTestInfo(j)->name();
                std::regex_search(name, std::regex(word)))
                cases.push_back({name, isLong});
    }
    std::ranges::stable_partition(cases, &Case::isLong);
    return cases;
}

std::string outputOf(const Case& test)
{
    std::string text;
    char part[4096];
    for (ssize_t length; (length = pread(test.output, part, sizeof part, static_cast<off_t>(text.size()))) > 0;)
        text.append(part, static_cast<size_t>(length));
    return text;
}

/// In the copy: runs the one test and ends.
[[noreturn]] void run(const Case& test)
{
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    if (!std::getenv("WAYS")) // sweeps by hand take longer, and limit each of their trials
        alarm(test.isLong ? kLongSeconds : kSeconds);
    dup2(test.output, STDOUT_FILENO);
    dup2(test.output, STDERR_FILENO);
    setlinebuf(stdout); // a crash leaves no time to write the rest
    GTEST_FLAG_SET(filter, test.name);
    std::exit(RUN_ALL_TESTS());
}

/// Once the game's own objects are gone, the program ends. What the sanitizer would still tidy up takes longer than
/// many a test.
[[gnu::constructor(101)]] void endSoon()
{
    on_exit(
        [](int status, void*) {
            std::fflush(nullptr); // a leak ends the program here
            __lsan_do_leak_check();
            _exit(status);
        },
        nullptr);
}

class Runner
{
public:
    explicit Runner(std::vector<Case> cases) : mCases(std::move(cases))
    {
        for (const Case& test : mCases)
            mCostLeft += test.cost();
    }

    int runAll(size_t atATime)
    {
        for (Case& test : mCases) {
            if (mRunning.size() == atATime)
                awaitOne();
            start(test);
        }
        while (!mRunning.empty())
            awaitOne();
        if (mIsWatched)
            std::printf("\r\033[K");
        std::printf("Tests: %zu, failed: %zu, skipped: %zu\n", mCases.size(), mFailed.size(), mSkipped);
        for (const std::string& name : mFailed)
            std::printf("  %s\n", name.c_str());
        return mFailed.empty() ? EXIT_SUCCESS : EXIT_FAILURE;
    }

private:
    void start(Case& test)
    {
        test.start = Clock::now();
        test.output = memfd_create("output", MFD_CLOEXEC);
        std::fflush(nullptr);       // or the copy says it again
        const pid_t copy = _Fork(); // with fork, the sanitizer would lock a million places first
        if (copy == 0)
            run(test);
        if (copy < 0) {
            std::perror("No more tests can be started");
            std::exit(EXIT_FAILURE);
        }
        mRunning[copy] = &test;
    }

    void awaitOne()
    {
        int status = 0;
        const auto ended = mRunning.find(wait(&status));
        if (ended == mRunning.end())
            return;
        Case& test = *ended->second;
        mRunning.erase(ended);
        ++mDone;
        mCostLeft -= test.cost();
        mCostDone += test.cost();
        const std::string output = outputOf(test);
        close(test.output);
        const bool passed = WIFEXITED(status) && WEXITSTATUS(status) == 0;
        const bool skipped = passed && output.find("[  SKIPPED ]") != std::string::npos;
        mSkipped += skipped;
        if (!passed)
            mFailed.push_back(test.name);
        if (!passed || std::getenv("SHOW_LOG")) {
            std::printf("%s%s", mIsWatched ? "\r\033[K" : "", output.c_str());
            if (WIFSIGNALED(status))
                std::printf("%s ended by signal %d: %s\n", test.name.c_str(), WTERMSIG(status),
                            strsignal(WTERMSIG(status)));
        }
        tell(test, passed ? skipped ? "skipped" : "passed" : "FAILED");
    }

    /// One line that changes for who looks on, one for each test in a log.
    void tell(const Case& test, const char* result)
    {
        if (!mIsWatched) {
            std::printf("%4zu of %zu %s in %.2f s: %s\n", mDone, mCases.size(), result, test.seconds(),
                        test.name.c_str());
            return;
        }
        const double minutes =
            std::chrono::duration<double, std::ratio<60>>(Clock::now() - mStart).count() * mCostLeft / mCostDone;
        std::printf("\r\033[K%zu of %zu tests done, %zu failed, ", mDone, mCases.size(), mFailed.size());
        if (minutes > 1)
            std::printf("about %.0f minutes left", std::ceil(minutes));
        else
            std::printf("nearly done");
        std::fflush(stdout);
    }

    std::vector<Case> mCases;
    std::map<pid_t, Case*> mRunning;
    std::vector<std::string> mFailed;
    size_t mDone = 0, mSkipped = 0;
    int mCostDone = 0, mCostLeft = 0;
    const bool mIsWatched = isatty(STDOUT_FILENO);
    const Clock::time_point mStart = Clock::now();
};
} // namespace

int main(int argc, char** argv)
{
    const bool hasOptions = argc > 1 && argv[1][0] == '-';
    testing::InitGoogleTest(&argc, argv);
    if (hasOptions)
        return RUN_ALL_TESTS();
    const char* jobs = std::getenv("JOBS");
    const unsigned atATime = jobs ? static_cast<unsigned>(std::atoi(jobs)) : std::thread::hardware_concurrency();
    std::vector<Case> cases = casesWith(argc > 1 ? argv[1] : "");
    return cases.empty() ? kNoneFound : Runner(std::move(cases)).runAll(std::max(1U, atATime));
}
