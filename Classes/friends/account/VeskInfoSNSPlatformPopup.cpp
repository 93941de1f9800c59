/*
 * Runs an account popup in which one of three providers holds the link. fill() connects the
 * strip's callbacks, works out the holder and draws the cards. A tap on the holder's own card
 * offers signing out or another login, while a tap on a different one leads to Game Center's
 * confirmation or to a page for Facebook or Apple. That page is shared, so showPageOf() records
 * its provider in mPage for the buttons that are pressed on it later.
 */
#include "friends/account/VeskInfoSNSPlatformPopup.h"

#include "data/Terms.h"

void VeskInfoSNSPlatformPopup::bind(Binder& layout)
{
    AccountLinkPopup::bind(layout);
    BIND(layout, mContent, mFacebookConnectIconR, mGoogleToFacebookIconR);
}

void VeskInfoSNSPlatformPopup::fill()
{
    mContent->gameCenterChosen = {this, &Self::gameCenterChosen};
    mContent->facebookChosen = {this, &Self::facebookChosen};
    mContent->appleChosen = {this, &Self::appleChosen};
    const Provider chosen = moduleManager().chosen();
    // Whatever is neither Facebook nor Apple, a guest included, counts as Google here. The last
    // branch of showAccountPage() can therefore take Apple for granted.
    mHolder = chosen == Provider::Facebook || chosen == Provider::Apple ? chosen : Provider::Google;
    showAccountPage();
}

void VeskInfoSNSPlatformPopup::showAccountPage()
{
    constexpr Color kCaptionOnWhite{0, 0, 0}, kCaptionOnGrey{255, 255, 255};
    const bool google = mHolder == Provider::Google, facebook = mHolder == Provider::Facebook,
               apple = mHolder == Provider::Apple;
    if (facebook)
        showStatus("status_account_facebook", Provider::Facebook);
    else if (google)
        showStatus("status_account_gamecenter", Provider::Google);
    else
        showStatus("status_account_apple");
    // The second flag marks the holder. The last one is off for Facebook while Apple holds the
    // link, and for Apple while Facebook does; with Google as holder the three cards get off, on,
    // on.
    mContent->gameCenter.show(google ? "sign_out_gamecenter" : "sign_in_gamecenter", google, !google);
    mContent->facebook.show(facebook ? "login_another_facebook" : "sign_in_facebook", facebook, !apple);
    mContent->apple.show(apple ? "login_another_apple" : "sign_in_apple", apple, !facebook);
    if (Label* caption = mContent->gameCenter.caption)
        caption->setColor(google ? kCaptionOnGrey : kCaptionOnWhite);
}

void VeskInfoSNSPlatformPopup::showPageOf(Provider provider)
{
    constexpr ProviderPage kApplePage{"popup_apple_login", "select_apple_login", "select_connect_apple"};
    // Has to be set before the page's buttons can be used: connecting and moving both take their
    // provider from here, and its initial value is Google, which has no page of this kind.
    mPage = provider;
    showProviderPage(provider == Provider::Apple ? kApplePage : kFacebookPage, !moduleManager().mGoogleSignedOut);
    // Both pages use the same two sprites, so the picture is set on each visit, also for Facebook,
    // or Apple's would stay after a change of page.
    for (Sprite* icon : {mFacebookConnectIconR.get(), mGoogleToFacebookIconR.get()})
        setImage(icon, provider == Provider::Apple ? "img/icon/i-apple.png" : "img/icon/i-facebook.png");
}

void VeskInfoSNSPlatformPopup::gameCenterChosen()
{
    if (mHolder != Provider::Google)
        confirm("msg_login_another_gamecenter", {this, &Self::enterGoogle});
    else
        toggleGoogle();
}

void VeskInfoSNSPlatformPopup::facebookChosen()
{
    if (mHolder == Provider::Facebook)
        confirm("popup_relogin_ios", {this, &Self::anotherFacebookLogin});
    else
        showPageOf(Provider::Facebook);
}

void VeskInfoSNSPlatformPopup::appleChosen()
{
    if (mHolder == Provider::Apple)
        confirm("popup_relogin_apple", {this, &Self::anotherAppleLogin});
    else
        showPageOf(Provider::Apple);
}

void VeskInfoSNSPlatformPopup::anotherAppleLogin()
{
    VeskModuleManager& state = moduleManager();
    state.facebookLogout();
    state.signInByItself(Provider::Guest);
    state.goTitle();
}

void VeskInfoSNSPlatformPopup::onButtonFacebookConnectClicked()
{
    signIn({mPage});
}

void VeskInfoSNSPlatformPopup::onButtonGoogleToFacebookClicked()
{
    if (mPage == Provider::Facebook)
        warnOfMove(term("warning_convert_gamecenter") + "\n\n" + term("warning_advantage_gamecenter"),
                   "button_remain_gamecenter", "button_confirm_facebook", {this, &Self::moveToPage});
    else
        warnOfMove(term("warning_convert_facebook") + "\n\n" + term("warning_advantage_facebook"),
                   "button_remain_facebook", "button_confirm_apple", {this, &Self::moveToPage});
}

LoginRequest VeskInfoSNSPlatformPopup::lookup(Provider provider) const
{
    // Apple is looked up by the provider alone; the others are checked by the id that the module
    // manager keeps for them.
    return provider == Provider::Apple ? login::find(provider) : login::check(moduleManager().at(provider).id);
}
