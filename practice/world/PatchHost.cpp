/*
 * Answers four paths from the world's settings: two give the bare version numbers, and two give
 * zip packages built for the request. Each package asks the function behind its version page for
 * the number, so the text inside agrees with the number on that page.
 */
#include "practice/shared/WebPages.h"
#include "practice/world/Package.h"

static std::string expansionVersion(World& world, const PracticeRequest&)
{
    return std::to_string(world.settings().expansionVersion);
}

static std::string patchVersion(World& world, const PracticeRequest&)
{
    return std::to_string(world.settings().patchVersion);
}

static std::string expansion(World& world, const PracticeRequest& request)
{
    return makePackage({{"expansion.txt", expansionVersion(world, request)}});
}

static std::string patch(World& world, const PracticeRequest& request)
{
    const std::string tips = contentOf(world.settings().dataFolder + "/vqterm_tip_new.xml");
    // The entries that end in a slash are folders and have no content.
    return makePackage({{"patch.txt", patchVersion(world, request)},
                        {"data/", ""},
                        {"data/ENG/", ""},
                        {"data/ENG/vqterm_tip_new.xml", tips}});
}

static const WebPages kPatchPages{
    {"/expansion_version.txt", expansionVersion},
    {"/patch_version.txt", patchVersion},
    {"/expansion.zip", expansion},
    {"/patch.zip", patch},
};
