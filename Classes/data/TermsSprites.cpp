/*
 * Chooses picture files for heroes, conquests and enemies and puts them on sprites. The public
 * setters differ in folder, file ending and neutral number, and leave the work to showFramed(),
 * showPortrait() or show(). Paths are built by numbered(), which also names a neutral picture to
 * fall back on. The hero helpers return the name from getJAPHeroName(), which does not depend on
 * whether a picture could be shown.
 */
#include "core/Session.h"
#include "data/Terms.h"
#include "engine/drawing/Sprite.h"

/// Puts the pictures of heroes and enemies on sprites.

static void show(Sprite* sprite, const std::string& path)
{
    // Without a sprite nothing is loaded, and without a texture the sprite keeps the picture it
    // had.
    if (Texture* texture = sprite ? textures().load(path) : nullptr)
        sprite->setTexture(texture);
}

/// "hero/small/hero-" + number + "-face.png", or the same with the neutral number.
static std::string numbered(const std::string& beginning, int number, const char* ending, int neutral)
{
    const auto path = [&](int n) { return beginning + std::to_string(n) + ending; };
    return ImagePaths::image(path(number), path(neutral).c_str());
}

/// One edition draws some heroes by their skill.
static int portraitNumber(int heroId, int skillId)
{
    if (!Session::IsVersionMirel())
        return ImagePaths::heroPortrait(heroId);
    // With neither hero nor skill the table is not asked, since getHeroTableData() would answer
    // with its first hero instead of the neutral 0.
    return heroId < 1 && skillId < 1 ? 0 : numberOf(Terms::getHeroTableData(heroId, skillId), "image");
}

static DataText showPortrait(Sprite* sprite, int heroId, int skillId, const char* beginning, const char* ending,
                             int neutral)
{
    show(sprite, numbered(beginning, portraitNumber(heroId, skillId), ending, neutral));
    return Terms::getJAPHeroName(heroId, skillId);
}

// The sprite itself becomes the frame and the portrait its child. For the small pictures and grade
// 2 the frame is "hero/small/hero-grade-2.png", with grade 1 as the fallback. If no frame can be
// loaded, the sprite stays untouched.
static DataText showFramed(Sprite* sprite, int heroId, int skillId, const std::string& beginning)
{
    constexpr int kPortraitTag = 1;
    const std::string frame = numbered(beginning + "grade-", ImagePaths::heroGrade(heroId), ".png", 1);
    if (Texture* texture = sprite ? textures().load(frame) : nullptr) {
        sprite->setWholeTexture(texture);
        // Takes away the portrait of an earlier call, which would otherwise stay beneath the new
        // one; other children of the sprite go too.
        sprite->removeAllChildren();
        // The layout may draw the frame larger or smaller than its picture.
        const Size size = sprite->contentSize();
        // The portrait gets the frame's full size and sits at half of it: in a frame of 100 by 120
        // at 50, 60.
        auto* portrait = create<Sprite>(numbered(beginning, portraitNumber(heroId, skillId), ".png", 0));
        portrait->setPosition(size.width / 2, size.height / 2);
        portrait->setContentSize(size);
        sprite->addChild(portrait, 0, kPortraitTag);
    }
    return Terms::getJAPHeroName(heroId, skillId);
}

constexpr const char *kSmallHero = "hero/small/hero-", *kLargeHero = "hero/large/hero-";
constexpr int kNeutralFigure = 901;

DataText Terms::setHeroImageSmall(Sprite* sprite, int heroId, int skillId)
{
    return showFramed(sprite, heroId, skillId, kSmallHero);
}

DataText Terms::setHeroImageLarge(Sprite* sprite, int heroId, int skillId)
{
    return showFramed(sprite, heroId, skillId, kLargeHero);
}

DataText Terms::setHeroImageSmallWithoutBack(Sprite* sprite, int heroId, int skillId)
{
    return showPortrait(sprite, heroId, skillId, kSmallHero, ".png", 0);
}

DataText Terms::setHeroImageLargeWithoutBack(Sprite* sprite, int heroId, int skillId)
{
    return showPortrait(sprite, heroId, skillId, kLargeHero, ".png", 0);
}

DataText Terms::setHeroImageFullWithoutBack(Sprite* sprite, int heroId, int skillId)
{
    return showPortrait(sprite, heroId, skillId, kLargeHero, "-full.png", kNeutralFigure);
}

void Terms::setHeroImageFaceWithoutBack(Sprite* sprite, int heroId, int skillId)
{
    showPortrait(sprite, heroId, skillId, kLargeHero, "-face.png", kNeutralFigure);
}

void Terms::setHeroImageNameWithoutBack(Sprite* sprite, int heroId, int skillId)
{
    showPortrait(sprite, heroId, skillId, kLargeHero, "-name.png", kNeutralFigure);
}

// The number is padded to three digits, so 7 becomes "cq-007.png".
void Terms::setConquerImageSmall(Sprite* sprite, int id)
{
    show(sprite, image(format("hero/small/cq-%03d.png", id), "hero/small/cq-011.png"));
}

void Terms::setNPCImageSmall(Sprite* sprite, int id, bool grey)
{
    // The grey pictures exist once for all hundreds.
    const int number = grey && id > 199 ? id % 100 + 100 : id;
    show(sprite, numbered("hero/small/ns_", number, grey ? "_grey.png" : ".png", 101));
}
