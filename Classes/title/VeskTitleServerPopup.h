#pragma once

#include "bases/Popup.h"
#include "engine/controls/Button.h"
#include "engine/controls/ScrollView.h"

#include <json/json.h>

class GameEntry;
class JsonView;
class VeskTitleServerPopupOne;

/// The strip of game servers to choose from. An index is always a place in the login reply's list: some servers have no
/// row, and the rows stand in an order of their own.
class VeskTitleServerPopup : public Popup
{
public:
    /// The stored setting with the index that was chosen last.
    static constexpr const char* kRecentServer = "key_recent_server";

    VeskTitleServerPopup() : Popup(tags::VeskTitleServerPopup) {}
    void bind(Binder& layout) override;
    /// Highlights that server, or the last one that can be chosen; gives the index it took.
    int selectServer(int index);
    void setCenterPos(int index);

    Weak<GameEntry> mEntry;
    Json::Value mServerListValue;

protected:
    void fill() override;
    void closed() override;

private:
    void createList();
    void addRow(const JsonView& server, int index);
    VeskTitleServerPopupOne* rowOf(int index) const;
    int recommendedServer() const;
    void nextStep();
    void onButtonConfirmClicked();
    void onButtonCloseClicked() { close(); }

    Ref<Label> mDesc, mTime;
    Ref<Node> mDummyList;
    Ref<Button> mButtonConfirm;
    Ref<ScrollView> mScroll;
    std::vector<VeskTitleServerPopupOne*> mRows; // in the list's order; the strip owns them
    int mSelectedIndex = -1;
    bool mConfirmed = false;
};
