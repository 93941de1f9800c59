#pragma once

#include "bases/ResultPopup.h"
#include "core/Server.h"

#include <array>

/// Announces what the player has just done: a building built, a research finished, an item bought. The kind of action
/// chooses layout, title and sound; the screen that opens it fills in the rest.
class VeskActionPopup : public ResultPopup
{
public:
    VeskActionPopup() : ResultPopup(tags::VeskActionPopup) {}
    /// Null for a type without a layout.
    static const char* layoutOf(int type);
    static std::vector<int> types();

    void setActionType(int type);
    void setActionTitle(const std::string& text);
    /// An empty name, description or number leaves its label empty.
    void setActionData(const std::string& image, const std::string& name, const std::string& desc = "",
                       const std::string& num = "");
    /// Up to three elements, side by side in the middle.
    void setActionElement(int amount1, int amount2, int amount3);

    void bind(Binder& layout) override;

protected:
    void fill() override;
    void goOn() override;

private:
    void balance(float);

    int mType = 0;
    Ref<Label> mNum;
    Ref<Node> mContents, mTexts;
    std::array<Ref<Node>, 3> mItemGroup;
    std::array<Ref<Sprite>, 3> mItemImg;
    std::array<Ref<Label>, 3> mItemName;
};

/// Something that the player has just done. The kinds stand in `VeskActionPopup.cpp`.
struct Deed {
    int kind = 60;
    std::string title{}; // empty: the kind's own
    std::string image{}, name{}, effect{}, amount{};
    Callback<> onOk{}; // when it has been seen, before the notices
    Callback<> then{}; // when the notices, too, have been seen: mostly fetches the screen behind
};
/// Null when it can't be shown; then the steps follow without it.
VeskActionPopup* announce(const Deed& deed);
/// The steps of an order that has only this to tell; `deed.then` follows also when its answer is lost.
Order thenTell(Object* screen, const Deed& deed);
