#pragma once

#include "bases/ResultPopup.h"
#include "engine/drawing/Label.h"

#include <array>

/// Shows an exter that the player has just received, with its option and its special option.
class VeskActionExterAcquirePopup : public ResultPopup
{
public:
    VeskActionExterAcquirePopup() : ResultPopup(tags::VeskActionExterAcquirePopup) {}
    void setActionData(const std::string& name, const std::string& desc = "", const std::string& title = "");
    void setExter(int id, int type, int grade, int value, int special, int value2);
    void bind(Binder& layout) override;

protected:
    void fill() override;
    void appeared() override {} // its button keeps its place

private:
    Ref<Sprite> mItem1Img;
    Ref<Label> mItem1Name;
    std::array<Ref<Node>, 2> mSpecNode;
    std::array<Ref<Label>, 2> mSpecName;
    std::array<Ref<Label>, 2> mSpec;
};
