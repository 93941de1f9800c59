#pragma once

#include "bases/Popup.h"
#include "title/LoginRequests.h"

#include <functional>

/// A popup in which the player enters a provider, to play that account's empire or to take this one there. A change is
/// never made in place: the flags are stored, and the title signs in anew.
class ProviderPopup : public Popup
{
public:
    /// An account whose empire has arrived at a provider, though nobody was told: the player is, now.
    static void tellWhereItWent(const std::string& account);
    /// For who is about to found another one with an account of his own, and may not have heard of the guest's.
    static void askAboutGuests(const Callback<>& foundAnother);

protected:
    using Popup::Popup;
    using Provider = SignInProvider;
    struct Change {
        Provider provider = Provider::Google;
        bool moves = false; ///< this empire there, instead of playing that one
    };

    bool isOpen() const { return parent() && !isClosing(); }
    /// Signs in to the provider and looks whose empire is there; only once the player has confirmed the change.
    void signIn(Change change);
    virtual LoginRequest lookup(Provider provider) const { return login::find(provider); }
    /// The game account whose empire moves; empty while it isn't known.
    virtual std::string ownAccount() const = 0;
    /// The provider's account leads to the empire that is to be played.
    virtual void entered(Change change) = 0;
    /// The provider's account has another empire, which this one must not replace.
    virtual void refused(Provider provider) = 0;
    /// The next title signs in with this provider by itself, and no other comes in its way.
    static void rememberProvider(Provider provider);

private:
    void empireExistCheck(Change change);
    /// For who has no game account yet. Google's users may lead to the guest's; after an earlier one, perhaps unheard,
    /// the next gets an account of its own, and the empire moves there.
    void linkNewcomer(Change change);
    void askWhoseItIs(Change change, const std::string& account);
    void glueAccount(Change change, const LoginRequest& link);
    void findOwnEmpire(const std::function<void()>& next = [] {});
    void findLink(Provider provider);
    void arrived(Change change);
};
