#pragma once

#include "bases/ResultPopup.h"

/// What a bonus has brought, as the stored reply "C12910" has it.
class VeskDailyBonusPopup : public ResultPopup
{
public:
    static constexpr int kView = 2300;
    /// `comeback`: it greets a player who has been away for long. Opens in the guide's bubble while that shows.
    static VeskDailyBonusPopup* show(bool comeback);

    VeskDailyBonusPopup() : ResultPopup(tags::VeskDailyBonusPopup, kView) {}
    void bind(Binder& layout) override;
    void backKeyPressed() override;

protected:
    void fill() override;

private:
    bool mComeback = false;
    Ref<Label> mNum;
};
