#pragma once

#include "engine/objects/Callback.h"

class JsonView;
class Reply;
class TitleSignIn;

/// Where a login leads: through the list of servers into the game, to the founding of an empire, or back to the title's
/// start button. The screen that has begun the login keeps it.
class GameEntry : public Object
{
public:
    /// Without a title it leads into an empire that has just been founded, on the server that was chosen last.
    explicit GameEntry(TitleSignIn* signIn = nullptr);

    void loginBegins();
    /// Of the servers that the login has brought.
    void showServerPopup();
    void selectServer(const JsonView& list, int index);
    /// Tells why, unless a dialog has done so; then the sign-in has failed.
    void refused(const Reply& reply);
    /// If only an answer got lost, the start button asks again, so that nobody has to choose all anew.
    void signInFailed(bool isLost = false);
    /// The title's, if there is one.
    void setFacebookLoginLayout(bool signingIn, bool showStart);

    /// The game no longer asks how the empire of an earlier sign-in does, and that one's film leads nowhere.
    static void forgetEmpire();
    static void onRemoveVideo();
    static void goVeskCreateEmpire();

private:
    void tellThatItFailed(const std::string& why);
    void askAgain();
    void requestEmpireInfo(int64_t empireId);
    void requestGameStart_A01120();
    void onRecvPacket_C01200();
    void onRecvPacket_C01120();
    void empireRefused(const Reply& reply);
    void offerNewEmpire();
    bool checkServerCreateEmpire() const;
    void showEmpireErrorPopup();
    void onConfirmButtonCallback();
    void playOpeningVideo();
    void stopWaitingForVideo();
    void goVeskGameMain();

    const Weak<TitleSignIn> mSignIn;
    const bool mNewEmpire;
    int64_t mEmpireToAskFor = 0; // once more, if the first answer gets lost
};
