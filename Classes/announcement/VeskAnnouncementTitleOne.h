#pragma once

#include "engine/controls/Button.h"

/// One title in the announcement board's list.
class VeskAnnouncementTitleOne : public Layer
{
public:
    void bind(Binder& layout) override;
    void setLabelText(const std::string& text) { mTitleLabel->setText(text); }
    /// The chosen title takes no touch.
    void setChosen(bool chosen);

    Callback<> onChoose;

private:
    void onTitleButtonClicked() { onChoose(); }

    Ref<Label> mTitleLabel;
    Ref<Button> mTitleButton;
};
