#pragma once

#include "platform/PublisherKit.h"

/// Starts the publisher's kit and gives it the game's listeners; before any sign-in through it.
void initYsdk(void* virtualMachine);

/// Takes the kit's sign-ins to the sign-in state, and tells the player why one has failed.
class GlobalUserListener : public kit::UserListener
{
public:
    void OnLoginNotify(const kit::LoginResult& result) override;
    void OnWakeupNotify(const kit::WakeupResult& result) override;
    void OnRelationNotify(const kit::RelationResult& result) override;
};

/// Writes how a payment has ended to the log.
class GlobalPayListener : public kit::PayListener
{
public:
    void OnPayNotify(const kit::PayResult& result) override;
};

/// The kit's part of a crash report.
class GlobalBuglyListener : public kit::CrashListener
{
public:
    std::string OnCrashExtMessageNotify() override;
    std::string OnCrashExtDataNotify() override;
};
