/*
 * Finds the folder of the player's own game and guards a home with a lock file, so that two
 * running games don't share one.
 */
#include "start/Home.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cstring>
#include <filesystem>

namespace fs = std::filesystem;

std::string claimHome(const std::string& folder)
{
    std::error_code error;
    if (fs::create_directories(folder, error)) // a folder that was there may serve others too
        fs::permissions(folder, fs::perms::owner_all, error);
    // Never closed: the lock goes with the process, however that ends.
    const int lock = error ? -1 : open((folder + "/lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    if (lock < 0 || access(folder.c_str(), W_OK) != 0)
        return "The home " + folder + " can't be written: " + (error ? error.message() : std::strerror(errno));
    // Only a lock held elsewhere is refused; when locking fails for another reason, the game goes
    // on without it.
    if (flock(lock, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK)
        return "The home " + folder + " is in use by another game.";
    return "";
}

std::string playersHome()
{
    // An empty XDG_DATA_HOME counts as unset.
    const char *data = std::getenv("XDG_DATA_HOME"), *user = std::getenv("HOME");
    const std::string home =
        data && *data ? std::string(data) + "/vesk" : std::string(user ? user : ".") + "/.local/share/vesk";
    std::error_code error;
    // A home that doesn't exist yet gives an error here, which is dropped: claimHome makes the
    // folder later.
    fs::permissions(home, fs::perms::group_all | fs::perms::others_all, fs::perm_options::remove, error);
    return home;
}
