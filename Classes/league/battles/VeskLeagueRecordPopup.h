#pragma once

#include "bases/Popup.h"
#include "core/Server.h"
#include "engine/controls/Button.h"
#include "engine/controls/ScrollView.h"
#include "engine/drawing/Label.h"
#include "league/EmpireSigns.h"

#include <array>

/// The attacks that an empire has made or suffered in this round, each with its replay. It opens on the attacks, which
/// its opener has stored as "C06007".
class VeskLeagueRecordPopup : public Popup
{
public:
    enum Tab { kAttacks, kDefences };

    VeskLeagueRecordPopup() : Popup(tags::VeskLeagueRecordPopup, 2911) {}

    static void requestRecords(int64_t empire, Tab tab, const ReplyHandler& next); // "C06007"
    void setPlayerJson(int64_t empire, const Json::Value& player);

    void bind(Binder& layout) override;

protected:
    void fill() override { updateData(); }

private:
    void updateData();
    void makeRecordList();
    void updateHeader();
    void send_A06007(Tab tab);
    void send_A06015(const Json::Value& record);
    void goLeagueReplay(const Json::Value& record);

    void onTabFirstClicked() { send_A06007(kAttacks); }
    void onTabSecondClicked() { send_A06007(kDefences); }

    Tab mTab = kAttacks;
    int64_t mTargetId = 0;
    Json::Value mPlayer;
    EmpireSigns mSigns;
    Ref<Button> mTabFirst, mTabSecond;
    Ref<ScrollView> mScrollView;
    Ref<Label> mName;
    std::array<Ref<Label>, 3> mLabel, mValue;
    Ref<Node> mFrame, mNoRecords;
};
