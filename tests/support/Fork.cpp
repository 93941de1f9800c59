#include "tests/support/Fork.h"

#include <chrono>
#include <csignal>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

namespace
{
struct Threads {
    int all = 0, awake = 0;
};

Threads threads()
{
    Threads found;
    for (const auto& thread : std::filesystem::directory_iterator("/proc/self/task")) {
        std::string state;
        std::getline(std::ifstream(thread.path() / "stat"), state);
        ++found.all;
        found.awake += state.find(") S") == std::string::npos;
    }
    return found;
}

/// What another thread is doing while the process is copied stays half done in the copy, and its locks stay shut: so
/// all others must be asleep. `fork` waits for the locks it knows, but the sanitizer can have a million of them.
pid_t copyProcess()
{
    constexpr int kPatience = 1000;
    for (int i = 0; i < kPatience && threads().awake > 1; ++i)
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    return threads().all == 1 ? _Fork() : fork();
}
} // namespace

std::string inACopy(const std::function<std::string()>& trial, unsigned seconds)
{
    constexpr char kEnd = '\n';
    int ends[2];
    if (pipe(ends) != 0)
        return "no pipe";
    std::fflush(nullptr); // or the copy says it again
    const pid_t copy = copyProcess();
    if (copy == 0) {
        prctl(PR_SET_PDEATHSIG, SIGKILL); // else it would keep the pipes of those above open
        alarm(seconds);
        const std::string told = trial() + kEnd;
        for (size_t done = 0; done < told.size();) {
            const ssize_t written = write(ends[1], told.data() + done, told.size() - done);
            if (written <= 0)
                break;
            done += static_cast<size_t>(written);
        }
        _exit(0); // nothing of the parent's may be cleaned up
    }
    close(ends[1]);
    std::string told;
    char part[4096];
    for (ssize_t length; (length = read(ends[0], part, sizeof part)) > 0;)
        told.append(part, static_cast<size_t>(length));
    close(ends[0]);
    int status = 0;
    waitpid(copy, &status, 0);
    if (!told.empty() && told.back() == kEnd)
        return told.substr(0, told.size() - 1);
    return WIFSIGNALED(status) && WTERMSIG(status) == SIGALRM ? "hangs" : "crashes";
}
