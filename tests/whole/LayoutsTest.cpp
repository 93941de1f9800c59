#include "Folders.h"
#include "data/Terms.h"
#include "engine/Files.h"
#include "hub/VeskMainScene.h"
#include "tests/support/Game.h"

#include <filesystem>
#include <set>

namespace
{
using Names = std::set<std::string>;

/// As code reads them: "ccb/hero/VeskHeroCard".
std::vector<std::string> shippedLayouts()
{
    std::vector<std::string> names;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(ASSETS_FOLDER "/ccb")) {
        const std::string name = entry.path().lexically_relative(ASSETS_FOLDER).replace_extension();
        if (entry.path().extension() == ".xml" && name != "ccb/styles" && !name.starts_with("ccb/templates/"))
            names.push_back(name);
    }
    std::ranges::sort(names);
    return names;
}

/// A row of numbered members counts as one name.
std::string unnumbered(std::string name)
{
    std::erase_if(name, [](char c) { return c >= '0' && c <= '9'; });
    return name;
}

/// The members and handlers that an object binds.
Names boundBy(Object* object)
{
    Binder binder;
    if (object)
        object->bind(binder);
    Names names;
    for (const auto* list : {&binder.knownNames(), &binder.knownHandlers()})
        for (const std::string& name : *list)
            names.insert(unnumbered(name));
    return names;
}

class LayoutsTest : public GameTest
{
protected:
    LayoutsTest()
    {
        signIn();
        for (const std::string& name : layoutClasses())
            bound[name] = boundBy(readLayoutText("<layout class='" + name + "'/>"));
        takeLayoutMistakes();
        log.clear();
    }

    std::map<std::string, Names> bound; // by class
};
} // namespace

TEST_F(LayoutsTest, EachIsReadWithoutMistakeAndHasItsPicturesAndTexts)
{
    for (const std::string& layout : shippedLayouts()) {
        SCOPED_TRACE(layout);
        EXPECT_TRUE(readLayout(layout));
        EXPECT_EQ(takeLayoutMistakes(), std::vector<std::string>());
        EXPECT_FALSE(logged("of another kind"));
        log.clear();

        const LayoutNeeds needs = layoutNeeds(layout);
        for (const std::string& name : needs.classes)
            EXPECT_TRUE(bound.contains(name)) << "nobody registers the class " << name;
        for (std::string picture : needs.pictures) {
            std::ranges::replace(picture, '*', 'n'); // of a button's looks only the normal one is a must
            EXPECT_TRUE(files().exists(picture) || files().exists(picture + ".plist")) << picture << " is missing";
        }
        for (const std::string& key : needs.texts)
            EXPECT_TRUE(key.empty() || Terms::hasTerm(key)) << "there is no text " << key;
    }
}

TEST_F(LayoutsTest, NamesAndHandlersMeetTheirClasses)
{
    // What the class around a name does not take goes to the owner, which may be of any class.
    Names ofAnyOwner = boundBy(&common()), inAnyLayout;
    ofAnyOwner.merge(boundBy(create<VeskMainScene>()));
    for (const auto& [name, names] : bound)
        ofAnyOwner.insert(names.begin(), names.end());

    for (const std::string& layout : shippedLayouts()) {
        const LayoutNeeds needs = layoutNeeds(layout);
        for (const auto* list : {&needs.names, &needs.handlers})
            for (const LayoutNeeds::Name& used : *list) {
                const std::string name = unnumbered(used.name);
                inAnyLayout.insert(name);
                EXPECT_TRUE(ofAnyOwner.contains(name)) << used.place << ": nobody binds " << used.name;
            }
    }
    for (const auto& [className, names] : bound)
        for (const std::string& name : names)
            EXPECT_TRUE(inAnyLayout.contains(name)) << className << " binds " << name << ", which no layout has";
}
