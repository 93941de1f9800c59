#pragma once

#include "title/GameEntry.h"
#include "title/LoginRequests.h"

#include <set>

/// One login: finds the game account of the chosen provider's user, gives it one when it has none, and logs in with it.
/// What comes of it is the entry's. It lives as long as its requests.
class GameLogin : public Object
{
public:
    explicit GameLogin(GameEntry* entry) : mEntry(entry) {}
    void begin();

private:
    /// True once, for the steps that would otherwise go round for ever.
    bool isFirstTry(const std::string& step) { return mTriedSteps.insert(step).second; }
    void send(const LoginRequest& request, const std::function<void(const Reply&)>& answered);
    void sendLogin(const LoginRequest& request);
    void requestLinkedID(SignInProvider provider);
    void giveAccount(SignInProvider provider);
    void sendUpdateGoogleLinkedID_A01032();
    void sendUpdateAmazonLinkedID_A01003();
    void sendUpdateYsdkLinkedID_A01003();
    void sendUpdateQsdkLinkedID_A01003();
    /// An account that has been linked, as `linked` tells, is looked up again.
    void linkAccount(const LoginRequest& link, const std::string& linked, SignInProvider provider);
    void onRecvPacket_C01072(const Reply& reply);
    void onRecvLogin(const Reply& reply);

    Ref<GameEntry> mEntry;
    std::set<std::string> mTriedSteps;
};
