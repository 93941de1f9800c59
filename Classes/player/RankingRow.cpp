/*
 * Fills one row of a ranking from an entry of ready-made texts. bind must run before show, since
 * it sizes the figure labels to the names the subclass gave, and show then walks those labels,
 * blanking a column that the entry has no figure for.
 */
#include "player/RankingRow.h"

#include "bases/Fill.h"
#include "core/OwnEmpire.h"
#include "engine/layouts/Layout.h"

void RankingRow::bind(Binder& layout)
{
    const auto bindNamed = [&](const std::string& name, auto& member) {
        if (!name.empty())
            layout.member(name, member);
    };
    bindNamed(mNames.rank, mRank);
    bindNamed(mNames.name, mName);
    bindNamed(mNames.level, mLevel);
    mFigures.resize(mNames.figures.size());
    for (size_t i = 0; i < mFigures.size(); ++i)
        bindNamed(mNames.figures[i], mFigures[i]);
    BIND(layout, mTitleIconSmall, mMyBack);
}

void RankingRow::show(const RankingEntry& entry)
{
    setText(mRank, entry.rank);
    setFittedText(mName, entry.name);
    setText(mLevel, entry.level);
    for (size_t i = 0; i < mFigures.size(); ++i)
        setText(mFigures[i], i < entry.figures.size() ? entry.figures[i] : "");
    // Without a verdict in own, the empire's name decides the backing, while the title icon is
    // told false.
    setShown(mMyBack, entry.own.value_or(entry.name == ownEmpireName()));
    mTitleIconSmall->setOwn(entry.own.value_or(false));
    mTitleIconSmall->setTitleID(entry.title, entry.race);
}
