/*
 * Sends extreme, missing and overflowing fields to the practice world and checks that a refused
 * request leaves the empire as it was. Field names are gathered from the practice sources and ids
 * from the registered answers, so both lists grow with the code. Each request passes through
 * refuses(), which compares the empire's tree before and after, while the log is caught in a
 * string.
 */
#include "Folders.h"
#include "engine/services/Log.h"
#include "engine/services/ParseJson.h"
#include "practice/shared/WebPages.h"
#include "practice/world/Request.h"
#include "start/Desktop.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <random>
#include <set>

namespace
{
/// Every field that some answer reads by name.
std::set<std::string> fieldNames()
{
    std::set<std::string> names;
    for (const auto& file : std::filesystem::recursive_directory_iterator(SOURCE_FOLDER "/practice")) {
        const std::string code = file.path().extension() == ".cpp" ? contentOf(file.path()) : "";
        for (const std::string call : {"request.number(\"", "request.text(\""})
            for (size_t at = code.find(call); at != std::string::npos; at = code.find(call, at)) {
                // Stepping past the call reaches the name's first letter and keeps the next search
                // from finding the same call again.
                at += call.size();
                names.insert(code.substr(at, code.find('"', at) - at));
            }
    }
    return names;
}

class OddRequestsTest : public testing::Test
{
protected:
    OddRequestsTest()
    {
        setLogSink([this](const std::string& line) { log += line + "\n"; });
    }
    // The sink writes through this fixture, so it has to go before log does.
    ~OddRequestsTest() override { setLogSink(nullptr); }

    static World::Settings standingStill()
    {
        World::Settings settings = practiceGalaxy();
        // No yields accrue while the clock stands still, so a difference in the tree comes from
        // the request.
        settings.clock = [] { return 1'800'000'000; };
        return settings;
    }

    /// Whether it was refused, which must have changed nothing.
    bool refuses(const std::string& id, std::map<std::string, std::string> fields = {})
    {
        // Set last, so that it outweighs an eid among the caller's fields.
        fields["eid"] = "1001";
        const Json::Value before = world.empire(1001)->tree();
        const auto reply = parseJson(world.answer({.id = id, .path = "/any.php", .fields = fields}));
        const bool refused = !reply || (*reply)["err"] != "100";
        EXPECT_TRUE(reply) << id << " isn't answered";
        EXPECT_TRUE(!refused || world.empire(1001)->tree() == before) << id << " is refused and changes the empire";
        return refused;
    }

    World world{standingStill()};
    std::string log;
};
} // namespace

TEST_F(OddRequestsTest, AnAnswerThatFailsHalfWayChangesNothing)
{
    // The gold is gained before whole() gets the number, so the failure comes when the empire has
    // already changed. 9999999999 is beyond an int, 2147483647 just fits.
    const Answers halfWay{{"A99998", [](Empire& empire, const PracticeRequest& request) {
                               empire.gain({.gold = 1});
                               return PracticeReply(whole(request.number("n")));
                           }}};
    EXPECT_TRUE(refuses("A99998", {{"n", "9999999999"}}));
    EXPECT_FALSE(refuses("A99998", {{"n", "2147483647"}}));
    EXPECT_TRUE(refuses("A05900", {{"f_id", "1"}, {"w_id", "9999999999"}}));
    EXPECT_EQ(readRequest(std::string(1'000'000, '/') + "a//b").path, "/a/b");
}

TEST_F(OddRequestsTest, ExtremeFieldsBreakNoAnswerAndSpoilNoEmpire)
{
    // Each field draws from its round's values: a single value fills them all alike, several give
    // mixtures.
    const std::vector<std::string> rounds[] = {
        {"9999999999"},           {"2147483647"},   {"-2147483648"}, {"\xff%n,-1 ../" + std::string(300, '9')},
        {"0", "1", "2147483647"}, {"0", "1", "-1"},
    };
    std::vector<std::string> ids;
    for (const auto& [id, answer] : Answers::known())
        ids.push_back(id);
    for (const auto& [id, answer] : GateAnswers::known())
        ids.push_back(id);

    const std::set<std::string> names = fieldNames();
    // Seeded by default, so each run draws the same mixtures.
    std::mt19937 random;
    for (const std::vector<std::string>& values : rounds) {
        for (const std::string& id : ids) {
            std::map<std::string, std::string> fields;
            for (const std::string& name : names)
                fields[name] = values[random() % values.size()];
            // The result doesn't matter here, as an odd value may be accepted; the checks inside
            // count.
            refuses(id, fields);
        }
    }
    // The odd rounds may have logged exceptions; from here on the log must stay empty.
    log.clear();
    for (const std::string& id : ids)
        refuses(id);
    EXPECT_EQ(log, "") << "plain requests must not throw afterwards";
}
