#include "core/VeskSound.h"
#include "data/Terms.h"
#include "engine/services/Files.h"
#include "engine/services/Log.h"
#include "engine/services/Sound.h"
#include "start/screens/WaysIn.h"
#include "tests/whole/Places.h"

#include <filesystem>
#include <set>

namespace
{
using Names = std::set<std::string>;

/// A row of numbered members counts as one name.
std::string unnumbered(std::string name)
{
    std::erase_if(name, [](char c) { return c >= '0' && c <= '9'; });
    return name;
}

bool soundExists(const std::string& key)
{
    sound().playEffect("");
    VeskSound::getInstance()->playEffect(key);
    return files().exists(sound().lastEffect());
}

class LayoutsTest : public GameTest, public Binder::Watcher
{
protected:
    LayoutsTest()
    {
        signIn();
        Binder::watcher = this;
        log.clear();
    }
    ~LayoutsTest() override { Binder::watcher = nullptr; }

    /// By the function that asks: what a base binds for its family has to stand in the layout of one of them.
    void asked(const std::string& name, const Binder::Where& where, bool found) override
    {
        if (name.find(' ') == std::string::npos) // a part with a tag is only asked for when it's missing
            everFound[std::string(where.function_name()) + " binds " + unnumbered(name)] |= found;
    }
    void leftOver(const std::string& name) override { untaken.insert(name); }

    std::map<std::string, bool> everFound;
    Names untaken;
};
} // namespace

TEST_F(LayoutsTest, EachIsReadWithoutMistakeAndHasItsPicturesSoundsAndTexts)
{
    for (const std::string& layout : shippedLayouts()) {
        SCOPED_TRACE(layout);
        EXPECT_TRUE(readLayout(layout));
        EXPECT_EQ(std::exchange(log, {}), std::vector<std::string>()); // mistakes, unknown classes, missing pictures

        const LayoutNeeds needs = layoutNeeds(layout);
        for (std::string picture : needs.pictures) {
            std::ranges::replace(picture, '*', 'n'); // of a button's looks only the normal one is a must
            EXPECT_TRUE(files().exists(picture) || files().exists(picture + ".plist")) << picture << " is missing";
        }
        for (const std::string& key : needs.sounds)
            EXPECT_TRUE(soundExists(key)) << "there is no sound " << key;
        for (const std::string& key : needs.texts)
            EXPECT_TRUE(key.empty() || Terms::hasTerm(key)) << "there is no text " << key;
    }
}

TEST_F(LayoutsTest, NamesAndHandlersMeetTheirClasses)
{
    Names nested; // what they leave over counts in the layout around them, whose classes may take it
    for (const std::string& layout : shippedLayouts())
        for (const std::string& inner : layoutNeeds(layout).layouts)
            nested.insert(inner);

    for (const std::string& layout : shippedLayouts()) {
        const auto listed = layoutOwners().find(layout);
        Object* owner = listed == layoutOwners().end() ? nullptr : listed->second();
        untaken.clear();
        readLayout(layout, owner);
        EXPECT_TRUE(untaken.empty() || nested.contains(layout))
            << layout << ": neither a class in it nor its registered owner takes " << testing::PrintToString(untaken);
        EXPECT_FALSE(logged("of another kind")) << layout;
    }

    for (const std::string& className : layoutClasses())
        readLayoutText("<layout class='" + className + "'/>"); // also one that stands in no layout
    for (const auto& [binding, found] : everFound)
        EXPECT_TRUE(found) << binding << ", which none of its layouts has";
}
