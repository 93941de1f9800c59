#pragma once

#include "bases/ListLoader.h"
#include "bases/Popup.h"
#include "tron/cards/VeskExterOne.h"

#include <array>

class ScrollView;

/// Picks an exter for the tron whose id is its `subject`; those that don't fit are dimmed.
class VeskExterSelect : public Popup
{
public:
    VeskExterSelect();

    /// Told the exter's id; the popup goes at once.
    void setSelectExterCallback(const Callback<int64_t>& callback) { mSelect = callback; }
    void setCancelExterCallback(const Callback<>& callback) { mCancel = callback; }

    void bind(Binder& layout) override;
    void onExit() override;

protected:
    void fill() override { updateExterListData(); }
    void closed() override { mCancel(); }

private:
    static constexpr int kView = 502;

    void updateExterListData();
    void loadOneExter(int position);
    void placeCards();
    void onSelectExter(VeskExterOne* card);
    template <int grade> void onSortClicked();

    static constexpr int kGrades = 3;

    int mGrade = 0; // 0 shows all
    std::vector<int> mShownIndexes;
    std::vector<Ref<Node>> mCards;
    Ref<ListLoader> mLoader = create<ListLoader>();
    Callback<int64_t> mSelect;
    Callback<> mCancel;

    Ref<ScrollView> mScrollView;
    Ref<Node> mNoExterMsg;
    std::array<Ref<Button>, kGrades> mSort;
};
