/*
 * Checks that whatever the game reported as done survives a failing write or a sudden end. The
 * first test plays the same short life in a forked copy again and again, spoiling a different
 * write each time; the copy notes its successes in shared memory, and the parent starts a new
 * World from the saved file and compares. The second keeps the disk full: questions must still be
 * answered, deeds must be refused and leave no trace.
 */
#include "engine/services/Files.h"
#include "engine/services/Log.h"
#include "engine/services/ParseJson.h"
#include "engine/services/Settings.h"
#include "practice/world/Request.h"
#include "start/Desktop.h"
#include "tests/support/Disk.h"
#include "tests/support/Fork.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <sys/mman.h>

namespace
{
/// Everything that a life of the game was told, also when it ends in the middle.
struct Told {
    // Slots counts the granted requests, setting holds the last number flushed, founded is 0 or 1,
    // and writes stays 0 if the life ends early.
    int slots, founded, setting, writes;
};

class FullDiskTest : public testing::Test
{
protected:
    FullDiskTest()
    {
        setLogSink([](const std::string&) {});
    }
    ~FullDiskTest() override
    {
        setLogSink({});
        munmap(told, sizeof(Told));
    }

    static std::string ask(World& world, const std::string& query)
    {
        return (*parseJson(world.answer(readRequest("/galaxy2/any.php?" + query))))["err"].asString();
    }
    static int slots(World& world) { return world.empire(1001)->tree()["C16000"]["step"].asInt(); }

    void play(World& world)
    {
        for (int i = 1; i <= 2; ++i) {
            // Noted only after the answer has come, so a life that ends inside a request never
            // claims it.
            told->slots += ask(world, "rc=A16014&eid=1001") == "100";
            settings().setNumber("n", i);
            if (settings().flush())
                told->setting = i;
        }
        told->founded = ask(world, "rc=A01100&uuid=171&race_id=1&empire_name=Tm92YQ==") == "100";
        told->writes = writesSoFar();
    }

    // MAP_SHARED lets the parent read what the copy wrote, even if the copy never returns.
    Told* told =
        static_cast<Told*>(mmap(nullptr, sizeof(Told), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));
};
} // namespace

/// Whichever write fails or is the last before the battery is empty.
TEST_F(FullDiskTest, WhatWasAnsweredDoneIsThereAfterTheNextStart)
{
    constexpr int kNone = 1000;
    World::Settings galaxy = practiceGalaxy();
    const PassingFolder home;
    galaxy.saveFile = home.path() + "/galaxy.json";
    World world(galaxy);
    const int before = slots(world);
    for (const WriteFate fate : {WriteFate::FailsOnce, WriteFate::EndsTheProcess}) {
        // The first round spoils nothing and counts the writes; badOne then restarts at 1. With 9
        // writes, each fate takes ten rounds: the untouched one and writes 1 to 9. The test for
        // kNone lets the first round in while writes is still 0.
        for (int badOne = kNone, writes = 0; badOne == kNone || badOne <= writes; ++badOne) {
            files().setWritablePath(home.path());
            // Each round starts without a save or settings; otherwise the deeds of an earlier
            // round could hide a loss.
            std::filesystem::remove_all(home.path());
            settings().load();
            *told = {};
            inACopy([&] {
                spoilWrite(badOne, fate);
                play(world);
                return std::string();
            });
            if (badOne == kNone) {
                writes = told->writes;
                badOne = 0;
                EXPECT_GT(writes, 8);
            }

            World next(galaxy);
            settings().load();
            const std::string which = "write " + std::to_string(badOne) + ", fate " + std::to_string(int(fate));
            // More than was told is allowed: the process may end after the write but before the
            // success is noted.
            EXPECT_GE(slots(next), before + told->slots) << which;
            EXPECT_GE(settings().number("n"), told->setting) << which;
            EXPECT_GE(next.accounts().empireOf("171", 2) != 0, told->founded != 0) << which;
            // Here the life goes on after the failure and tells everything, so the counts must
            // match exactly.
            if (fate == WriteFate::FailsOnce) { // what was refused isn't there
                EXPECT_EQ(slots(next), before + told->slots) << which;
            }
        }
    }
}

/// The game can be looked at, but what can't be kept isn't done.
TEST_F(FullDiskTest, QuestionsAreAnsweredAllTheSame)
{
    const PassingFolder home;
    World::Settings galaxy = practiceGalaxy();
    galaxy.saveFile = home.path() + "/galaxy.json";
    World world(galaxy);
    spoilWrite(1, WriteFate::StaysFull);
    for (const char* question : {"A01030", "A01200", "A01600", "A02100", "A05100", "A08000", "A10100", "A11400",
                                 "A12820", "A14000", "A16000", "A16013", "A16100"})
        EXPECT_EQ(ask(world, std::string("uuid=171&eid=1001&rc=") + question), "100") << question;
    // A copy of the whole tree, taken before the deeds, to show that a refusal also leaves the
    // empire in memory unchanged.
    const Json::Value before = world.empire(1001)->tree();
    for (const char* deed :
         {"A16014&eid=1001", "A05700&f_id=0&f_num=5&eid=1001", "A01100&uuid=171&race_id=1&empire_name=Tm92YQ=="})
        EXPECT_EQ(ask(world, std::string("rc=") + deed), "105") << deed;
    EXPECT_EQ(world.empire(1001)->tree()["C16000"], before["C16000"]);
    EXPECT_EQ(world.empire(1001)->tree()["fleets"], before["fleets"]);
    EXPECT_EQ(world.accounts().empireOf("171", 2), 0);
    // Once writes succeed again, the same World must grant the deed it has just refused.
    spoilWrite(0);
    EXPECT_EQ(ask(world, "rc=A16014&eid=1001"), "100");
}
