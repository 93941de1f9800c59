#include "tests/support/Fork.h"

#include <csignal>
#include <cstdio>
#include <filesystem>
#include <sys/wait.h>
#include <unistd.h>

/// A thread that allocates while the process is copied would leave its lock shut in the copy. `fork` waits for all locks,
/// but the sanitizer has a million of them.
static pid_t copyProcess()
{
    const auto threads = std::filesystem::directory_iterator("/proc/self/task");
    return std::distance(begin(threads), end(threads)) == 1 ? _Fork() : fork();
}

std::string inACopy(const std::function<std::string()>& trial, unsigned seconds)
{
    constexpr char kEnd = '\n';
    int ends[2];
    if (pipe(ends) != 0)
        return "no pipe";
    std::fflush(nullptr); // or the copy says it again
    const pid_t copy = copyProcess();
    if (copy == 0) {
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
