/*
 * Draws a tron from its JSON record: a Tron made from it gives name, level and pictures, while
 * linesOf() goes back to the record for the exact option values.
 */
#include "store/prizes/TronSheet.h"

#include "bases/Fill.h"
#include "core/Format.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

void TronSheet::bind(Binder& layout)
{
    BIND(layout, mName, mType, mLevel, mImage, mGrade, mFlag);
    mRows.bind(layout, 1);
    mRows.bindIcons(layout, 1);
}

/// An option's value may have a fraction, which a `Tron` drops.
static std::vector<StatLine> linesOf(const JsonView& record)
{
    constexpr size_t kMostOptions = 4;
    std::vector<StatLine> lines = tronLines(Tron(record), Exter(), kMostOptions);
    size_t line = 1;
    for (const JsonView option : record("option"))
        if (!option("id").text().empty() && line < lines.size())
            lines[line++].value = "+" + number_format(option("val").text());
    return lines;
}

void TronSheet::show(const JsonView& record)
{
    const Tron tron(record);
    // Kinds other than 1 and 2 become "no", which has a flag picture but no type text.
    const std::string kind = tron.kind() == 1 ? "sa" : tron.kind() == 2 ? "ta" : "no";
    setText(mName, tron.title());
    setText(mType, kind == "no" ? "" : term("tron_" + kind));
    setText(mLevel, filled(term("tron_level"), {{"{{level}}", std::to_string(tron.level)}}));
    setImage(mFlag, "img/icon/i-f-" + kind + ".png");
    setImage(mImage, Terms::getTronImageLargePath(tron.grade, tron.type));
    setImage(mGrade, Terms::image(format("img/icon/i-g-tron-%d.png", tron.grade), "img/blank.png"));
    mRows.show(linesOf(record));
}
