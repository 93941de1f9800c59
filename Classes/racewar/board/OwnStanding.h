#pragma once

#include "engine/drawing/Label.h"

class Binder;
class JsonView;

/// The player's contribution and rank on the board. They count up from what the last board showed.
class OwnStanding : public Object
{
public:
    void bind(Binder& layout) override;
    void show();

private:
    struct Figures {
        int64_t points = 0, rank = 0;
    };

    static Figures figuresOf(const JsonView& standing);
    void doPointEffect(float dt);
    void refreshPoint(double progress);

    Figures mFrom, mTo;
    float mElapsedTime = 0;
    Ref<Label> mWarMyPoint, mWarMyRanking, mWarMyPointContent, mWarMyRankingContent, mWarGradeContent;
};
