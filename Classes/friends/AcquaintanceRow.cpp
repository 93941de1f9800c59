/*
 * Fills a row in two stages: show() sets the texts and the title and keeps the acquaintance, and
 * setImg() later fetches the picture from the address kept there. Calling setImg() before show()
 * therefore fetches nothing.
 */
#include "friends/AcquaintanceRow.h"

#include "bases/Fill.h"
#include "core/Pictures.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

void AcquaintanceRow::bindRow(Binder& layout, const char* level, const char* image)
{
    BIND(layout, mName);
    layout.member(level, mLevel, Binder::Optional);
    layout.member(image, mImage);
    BIND_OPTIONAL(layout, mTitleIconSmall);
}

void AcquaintanceRow::show(const Acquaintance& who, const char* levelTerm)
{
    mWho = who;
    setFittedText(mName, who.shownName);
    // A level or title of 0 leaves the label or icon as it was.
    if (who.level != 0)
        setText(mLevel, term(levelTerm) + " " + std::to_string(who.level));
    if (who.title != 0 && mTitleIconSmall)
        mTitleIconSmall->setTitleID(who.title, who.race);
}

void AcquaintanceRow::setImg()
{
    if (!mWho.picture.empty())
        pictures::fetch(mWho.picture, {this, &AcquaintanceRow::pictureArrived});
}

void AcquaintanceRow::pictureArrived(Texture* picture)
{
    if (picture)
        mImage->setTexture(picture);
}
