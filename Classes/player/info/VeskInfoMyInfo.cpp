/*
 * Fills the page of the player's own empire and routes its buttons. fill sets what is known
 * locally, asks for the record and sets the account buttons; the reply is kept in the store, from
 * which updateData and updateTitle read. updateData can therefore run again without a new request,
 * as it does once a title is worn in the title popup. The popups for options, accounts, titles and
 * the reset go through openAlone, which refuses while another popup is open.
 */
#include "player/info/VeskInfoMyInfo.h"

#include "bridge/VeskModuleManager.h"
#include "core/Format.h"
#include "core/Openers.h"
#include "core/OwnEmpire.h"
#include "core/Popups.h"
#include "core/Server.h"
#include "core/Session.h"
#include "core/VeskSound.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "kv/KvUICore.h"
#include "player/titles/VeskTitleSetPopup.h"
#include "title/VeskInfoGuestSignInPopup.h"

namespace
{
constexpr int kAxis = 1;

/// "1 won : 2 lost (33.33%)"
std::string battleRecordLine(int wins, int losses)
{
    // Widening wins first keeps the sum from overflowing int and the division from truncating: 1
    // and 2 give 1 / 3.0 * 100, shown as 33.33. Without battles the rate is set to 0 instead of
    // dividing by zero.
    const double battles = static_cast<double>(wins) + losses;
    const auto rate = static_cast<float>(battles == 0 ? 0 : wins / battles * 100);
    return format("%d %s : %d %s (%.2f%%)", wins, term("win").c_str(), losses, term("loss").c_str(), rate);
}

/// Nothing opens over another popup.
VeskModalLayer* openAlone(const std::string& layout)
{
    // Null comes back both when a popup is already open and when no popup could be read, so a
    // caller must check before using the result.
    VeskModalLayer* popup = popups().hasPopup() ? nullptr : readFeaturePopup(layout, nullptr);
    if (popup)
        popups().addModalPopup(popup);
    return popup;
}
} // namespace

template <SignInProvider Provider> void VeskInfoMyInfo::onSignInClicked()
{
    VeskInfoGuestSignInPopup::open(Provider);
}

template <SignInProvider Provider> void VeskInfoMyInfo::onSnsButtonClicked()
{
    // The choice of providers is hidden first, so it isn't left standing when the sign-in popup
    // goes away.
    setShown(mSnsButtons, false);
    VeskInfoGuestSignInPopup::open(Provider);
}

void VeskInfoMyInfo::bind(Binder& layout)
{
    using Tab = VeskInfoMyInfo;
    BIND(layout, mEmpireName, mRaceImage, mRaceEmblem, mRaceTxt, mServerTxt, mPoint, mRanking, mAttack, mDefense,
         mTitleIcon, mTitleName, mTitleNum, mButtonServer, mButtonReset, mButtonFacebookLogin, mButtonGameCenterLogin,
         mSnsButtons);
    BIND_OPTIONAL(layout, mButtonAchievement);
    mLinks.bind(layout);
    layout.button("onButtonOptionClicked", this, &Tab::onButtonOptionClicked);
    layout.button("onButtonResetClicked", this, &Tab::onButtonResetClicked);
    layout.button("onButtonTitleClicked", this, &Tab::onButtonTitleClicked);
    layout.button("onButtonDropoutClicked", this, &Tab::onButtonDropoutClicked);
    layout.button("onButtonServerClicked", this, &Tab::onButtonServerClicked);
    layout.button("onLinkButtonClicked", this, &Tab::onLinkButtonClicked);
    layout.button("onButtonFacebookClicked", this, &Tab::onSignInClicked<SignInProvider::Facebook>);
    // Opens the Google sign-in, whatever the handler's name says; among these buttons Apple is
    // reached through onSnsButtonClicked2 alone.
    layout.button("onButtonGameCenterLoginClicked", this, &Tab::onSignInClicked<SignInProvider::Google>);
    layout.button("onSnsButtonClicked1", this, &Tab::onSnsButtonClicked<SignInProvider::Facebook>);
    layout.button("onSnsButtonClicked2", this, &Tab::onSnsButtonClicked<SignInProvider::Apple>);
    layout.button("onSnsButtonClicked3", this, &Tab::onSnsButtonClicked<SignInProvider::Google>);
}

void VeskInfoMyInfo::fill()
{
    setShown(mButtonAchievement, false);
    // A single server in either list hides the button, even if the other list holds more.
    if (store("C01020.server_list").size() == 1 || store("C01030.server_list").size() == 1)
        setShown(mButtonServer, false);
    setFittedText(mServerTxt, Terms::getSettingServerInfo("name", session().serverId));
    mLinks.showIcons();
    requestInfo();
    updateAccountButtons();
}

void VeskInfoMyInfo::updateAccountButtons()
{
    // A provider other than Guest counts as linked. Linked players are offered the account button,
    // guests the two sign-in buttons, which are hidden through their parent nodes and disabled as
    // well.
    const bool linked = moduleManager().chosen() != SignInProvider::Guest;
    setOffered(mButtonReset, linked);
    for (Button* signIn : {mButtonFacebookLogin.get(), mButtonGameCenterLogin.get()}) {
        setShown(signIn ? signIn->parent() : nullptr, !linked);
        setEnabled(signIn, !linked);
    }
}

void VeskInfoMyInfo::updateData()
{
    setFittedText(mEmpireName, ownEmpireName() + " (#" + std::to_string(ownEmpireId()) + ")");
    // The name above doesn't come from the record, so it is shown even before C01400 has arrived;
    // the rest has to wait for the reply.
    if (store("C01400").empty())
        return;
    const JsonView user = store("C01400.info.user"), record = store("C01400.data.record");
    const int race = user("r_id").integer();
    setImage(mRaceImage, Terms::getRaceIconPath(race));
    setImage(mRaceEmblem, Terms::getRaceIconBigPath(race));
    setText(mRaceTxt, term(race == kAxis ? "race_axis" : "race_alliance"));
    // A record without a rank reads as out of the ranking instead of showing a number.
    setText(mRanking, record("rank").flag() ? number_format(record("rank").number()) : term("ranking_out"));
    setText(mPoint, number_format(user("planet_point").number()));
    setText(mAttack, battleRecordLine(record("a_win").integer(), record("a_lose").integer()));
    setText(mDefense, battleRecordLine(record("d_win").integer(), record("d_lose").integer()));
    updateTitle();
}

void VeskInfoMyInfo::updateTitle()
{
    // The worn title comes from info.user, while the count of titles below comes from the C01400
    // reply. Title 0 means none: the icon falls back to its empty badge and the name is hidden.
    const int title = store("info.user.title").integer();
    mTitleIcon->setOwn(true);
    mTitleIcon->setTitleID(title, 0);
    setShown(mTitleName, title != 0);
    if (title != 0)
        setText(mTitleName, Terms::getTitleName(title));
    setText(mTitleNum, std::to_string(store("C01400.data.title_num").integer()));
}

// --- Server ---

void VeskInfoMyInfo::requestInfo()
{
    const auto arrived = [this](const Reply& reply) {
        // Kept first, because updateData reads the record from the store and not from the reply.
        reply.keepWhole();
        if (wantsAccountLink) {
            playSound("sound_touch");
            onButtonResetClicked();
        }
        updateData();
        KvUICore::adjust(view());
    };
    ask("A01400", "/_content/empire_information.php", {}, {this, arrived});
}

void VeskInfoMyInfo::request_A18001()
{
    const auto arrived = [this](const Reply& reply) {
        reply.keepWhole();
        showTitleSetPopup();
    };
    ask("A18001", "/_content/title_list.php", {}, {this, arrived});
}

// --- Buttons ---

void VeskInfoMyInfo::showTitleSetPopup()
{
    // The cast also lets a null from openAlone through as null, so nothing is hooked up when
    // another popup was in the way.
    if (auto* titles = dynamic_cast<VeskTitleSetPopup*>(openAlone("ccb/VeskTitleSetPopup")))
        titles->onTitleWorn = {this, &VeskInfoMyInfo::updateData};
}

void VeskInfoMyInfo::onButtonOptionClicked()
{
    openAlone("ccb/VeskInfoMyInfoOptionPopup2");
}

void VeskInfoMyInfo::onButtonResetClicked()
{
    openAlone("ccb/VeskInfoFacebookPopup");
}

void VeskInfoMyInfo::onButtonDropoutClicked()
{
    openAlone("ccb/VeskInfoMyInfoResetPopup");
}

void VeskInfoMyInfo::onButtonServerClicked()
{
    moduleManager().goTitle();
}

void VeskInfoMyInfo::changeRusAccount()
{
    // The callback is empty: nothing here waits for the sign-out to report back, and the title
    // opens right after the call.
    moduleManager().moduleFunc(kFacebookLogout, Callback<>());
    moduleManager().goTitle();
}
