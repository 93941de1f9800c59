#pragma once

#include "tron/StatLines.h"

/// A tron with its effect and options, as the layout template "tron-sheet" lays it out.
class TronSheet
{
public:
    void bind(Binder& layout);
    void show(const JsonView& record);

private:
    Ref<Label> mName, mType, mLevel;
    Ref<Sprite> mImage, mGrade, mFlag;
    StatRows mRows;
};
