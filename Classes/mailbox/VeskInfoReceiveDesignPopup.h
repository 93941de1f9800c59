#pragma once

#include "bases/ResultPopup.h"

/// Shows a design that a raid has brought, and leads to the tree in which it is developed. Its `subject` is the item.
class VeskInfoReceiveDesignPopup : public ResultPopup
{
public:
    VeskInfoReceiveDesignPopup() : ResultPopup(tags::VeskInfoReceiveDesignPopup) {}

    void setActionData(const std::string& icon, const std::string& name, const std::string& desc,
                       const std::string& opt1, const std::string& opt2);
    void bind(Binder& layout) override;

private:
    // Neither of two buttons may cover the window.
    void fill() override { sparkle(); }
    void appeared() override {}

    void onGoTechClicked() { send_A04101(); }
    void send_A04101();
    void goTech();

    Ref<Label> mOpt1, mOpt2;
};
