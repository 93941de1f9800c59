#include "data/UntilCommon.h"
#include "data/Terms.h"
#include "engine/Sprite.h"

/// Puts the pictures of heroes and enemies on sprites.

static void show(Sprite *sprite, const std::string &path) {
  Texture *texture = sprite ? textures().load(path) : nullptr;
  if (texture)
    sprite->setTexture(texture);
}

/// One edition draws some heroes by their skill.
static int portraitNumber(int heroId, int skillId) {
  if (!VeskCommon::getInstance()->IsVersionMirel())
    return ImagePaths::heroPortrait(heroId);
  return heroId < 1 && skillId < 1
             ? 0
             : numberOf(Terms::getHeroTableData(heroId, skillId), "image");
}

static void showFramed(Sprite *sprite, const std::string &frame,
                       const std::string &portrait) {
  Texture *texture = sprite ? textures().load(frame) : nullptr;
  if (!texture)
    return;
  constexpr int kPortrait = 1;
  sprite->setWholeTexture(texture);
  sprite->removeAllChildren();
  auto *picture = create<Sprite>(portrait);
  picture->setPosition(sprite->contentSize().width / 2,
                       sprite->contentSize().height / 2);
  picture->setContentSize(texture->size());
  sprite->addChild(picture, 0, kPortrait);
}

DataText Terms::setHeroImageSmall(Sprite *sprite, int heroId, int skillId) {
  showFramed(
      sprite,
      image(format("hero/small/hero-grade-%d.png", heroGrade(heroId)),
            "hero/small/hero-grade-1.png"),
      image(format("hero/small/hero-%d.png", portraitNumber(heroId, skillId)),
            "hero/small/hero-0.png"));
  return getJAPHeroName(heroId, skillId);
}

DataText Terms::setHeroImageLarge(Sprite *sprite, int heroId, int skillId) {
  showFramed(
      sprite,
      image(format("hero/large/hero-grade-%d.png", heroGrade(heroId)),
            "hero/large/hero-grade-1.png"),
      image(format("hero/large/hero-%d.png", portraitNumber(heroId, skillId)),
            "hero/large/hero-0.png"));
  return getJAPHeroName(heroId, skillId);
}

DataText Terms::setHeroImageSmallWithoutBack(Sprite *sprite, int heroId,
                                             int skillId) {
  show(sprite,
       image(format("hero/small/hero-%d.png", portraitNumber(heroId, skillId)),
             "hero/small/hero-0.png"));
  return getJAPHeroName(heroId, skillId);
}

DataText Terms::setHeroImageLargeWithoutBack(Sprite *sprite, int heroId,
                                             int skillId) {
  show(sprite,
       image(format("hero/large/hero-%d.png", portraitNumber(heroId, skillId)),
             "hero/large/hero-0.png"));
  return getJAPHeroName(heroId, skillId);
}

DataText Terms::setHeroImageFullWithoutBack(Sprite *sprite, int heroId,
                                            int skillId) {
  show(sprite, image(format("hero/large/hero-%d-full.png",
                            portraitNumber(heroId, skillId)),
                     "hero/large/hero-901-full.png"));
  return getJAPHeroName(heroId, skillId);
}

void Terms::setHeroImageFaceWithoutBack(Sprite *sprite, int heroId,
                                        int skillId) {
  show(sprite, image(format("hero/large/hero-%d-face.png",
                            portraitNumber(heroId, skillId)),
                     "hero/large/hero-901-face.png"));
}

void Terms::setHeroImageNameWithoutBack(Sprite *sprite, int heroId,
                                        int skillId) {
  show(sprite, image(format("hero/large/hero-%d-name.png",
                            portraitNumber(heroId, skillId)),
                     "hero/large/hero-901-name.png"));
}

void Terms::setConquerImageSmall(Sprite *sprite, int id) {
  show(sprite,
       image(format("hero/small/cq-%03d.png", id), "hero/small/cq-011.png"));
}

void Terms::setNPCImageSmall(Sprite *sprite, int id, bool grey) {
  if (!grey)
    show(sprite,
         image(format("hero/small/ns_%d.png", id), "hero/small/ns_101.png"));
  else // the grey pictures exist once for all hundreds
    show(sprite, image(format("hero/small/ns_%d_grey.png",
                              id > 199 ? id % 100 + 100 : id),
                       "hero/small/ns_101_grey.png"));
}
