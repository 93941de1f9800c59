#pragma once

#include "bases/Popup.h"
#include "engine/controls/Button.h"

#include <vector>

/// A popup whose tabs swap what is in `mContents`, as the layout template "tab-popup" lays it out. It shows nothing
/// until `showTab` is called, from `fill` or `appeared`.
class TabPopup : public Popup
{
public:
    using Popup::Popup;

    /// Builds the tab's contents anew, also when it is the chosen one.
    void showTab(int tab);
    /// Counts from 0; -1 before the first is shown.
    int tab() const { return mTab; }

    void bind(Binder& layout) override;
    void onCloseClicked() { close(); }

protected:
    /// Null leaves the tab empty.
    virtual Node* makeContents(int tab) = 0;
    /// For a tab that has to ask the server first.
    virtual void tabPressed(int tab) { showTab(tab); }
    /// In `bind`: the button of a tab and the name of its handler, which several may share.
    void bindTab(Binder& layout, int tab, const std::string& name, const std::string& handler);

    void onTabClicked(Object* sender);

    std::vector<Ref<Button>> mTabs;
    Ref<Node> mContents;

private:
    int mTab = -1;
    Weak<Node> mShown;
};
