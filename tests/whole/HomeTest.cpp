/*
 * Runs the built game as a child process through the shell and judges it by its exit status, its
 * error output and the files it leaves. The game starts inside the fixture's folder, so relative
 * names given to it are checked here by absolute paths.
 */
#include "start/Home.h"
#include "engine/services/Files.h"
#include "start/Desktop.h"

#include <gtest/gtest.h>

#include <filesystem>

namespace fs = std::filesystem;

namespace
{
/// Starts the real program, which lies beside the tests.
class HomeTest : public testing::Test
{
protected:
    /// Gives what it said when it ended with a failure, else "".
    std::string play(const std::string& home)
    {
        const std::string command = "cd '" + place.path() + "' && TMPDIR=/nowhere '" + program + "' --home " + home +
                                    " --shot shot.png --after 0 2>said";
        // The prefix keeps a failure that printed nothing apart from success.
        return std::system(command.c_str()) == 0 ? "" : "failed: " + files().read(place.path() + "/said").value_or("");
    }

    const std::string program = fs::read_symlink("/proc/self/exe").parent_path() / "game_window";
    PassingFolder place;
};
} // namespace

TEST_F(HomeTest, IsForItsOwnerAndOneGameOnly)
{
    const std::string home = place.path() + "/home";
    EXPECT_EQ(play("home"), "");
    EXPECT_EQ(fs::status(home).permissions(), fs::perms::owner_all);
    EXPECT_EQ(fs::status(home + "/settings.json").permissions(), fs::perms::owner_read | fs::perms::owner_write);

    ASSERT_EQ(claimHome(home), "");
    EXPECT_NE(play("home").find("is in use"), std::string::npos);
    // The first run has left shot.png as a plain file, so no folder can be made below it.
    EXPECT_NE(play("shot.png/home").find("can't be written"), std::string::npos);
}

TEST_F(HomeTest, StaysAloneWhileAnotherEmpireIsPlayedUntilTheTerminalCloses)
{
    // Polls up to 300 times, 0.1 seconds apart, so the hangup comes once the settings are written;
    // the final wait hands the game's exit status to the shell.
    const std::string command = "cd '" + place.path() + "' && game='" + program + "'" + R"(
        export XDG_DATA_HOME=$PWD/data TMPDIR=$PWD SDL_VIDEODRIVER=offscreen
        env --default-signal=HUP "$game" --as magnate 2>said &
        for i in $(seq 300); do grep -qs starts_failed vesk-*/settings.json && break; sleep 0.1; done
        kill -HUP $!; wait $!)";
    EXPECT_EQ(std::system(command.c_str()), 0) << "an end in good order";
    EXPECT_FALSE(fs::exists(place.path() + "/data"));
}
