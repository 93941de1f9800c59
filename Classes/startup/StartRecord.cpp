/*
 * Counts failed starts in the settings and decides from them whether this start reads packages.
 * begin() stores the start as failed in advance; left() overwrites that with whatever mIfLeft
 * holds at that moment, and cameBack() puts the failure back.
 */
#include "startup/StartRecord.h"

#include "core/Shared.h"
#include "engine/services/Settings.h"
#include "startup/Package.h"

namespace
{
constexpr const char *kFailed = "starts_failed", *kInDownload = "start_in_download", *kSuspicious = "starts_suspicious";
constexpr int kPatience = 2; // failed starts with packages, and as many without them, in turns
constexpr int kTurns = 2 * kPatience;
} // namespace

StartRecord& startRecord()
{
    return shared<StartRecord>();
}

bool StartRecord::store(const Entry& entry)
{
    settings().setNumber(kFailed, entry.failed);
    settings().setFlag(kInDownload, entry.inDownload);
    settings().setNumber(kSuspicious, entry.suspicious);
    return settings().flush();
}

void StartRecord::begin()
{
    mFound = {settings().number(kFailed), settings().flag(kInDownload), settings().number(kSuspicious)};
    // With a patience of 2, counts 0 and 1 read packages, 2 and 3 do without, and 4 reads them
    // again.
    const bool isPlain = mFound.failed % kTurns >= kPatience;
    mRunning = {mFound.failed + 1, mFound.inDownload && !isPlain,
                isPlain ? 0 : mFound.suspicious + 1}; // if the shipped content fails too, no package is to blame
    // store() stands first because it has to run in a plain start too.
    mReadsPackages = store(mRunning) && !isPlain;
    waits();
}

void StartRecord::plays()
{
    // A plain start that goes well keeps the suspicion: after two failures with packages it leaves
    // failed 0 and suspicious 2, which makes left() blame one.
    mIfLeft = mFound = {.suspicious = mReadsPackages ? 0 : mFound.suspicious};
}

void StartRecord::left()
{
    if (mIfLeft.failed == 0 && mIfLeft.suspicious >= kPatience) {
        blamePackage();
        mIfLeft = mFound = {};
    }
    store(mIfLeft);
}

void StartRecord::cameBack()
{
    store(mRunning);
}

bool StartRecord::beginDownload()
{
    mRunning.inDownload = true;
    // Takes back the suspicion that begin() added, as a download may be broken off without any
    // package being at fault.
    mRunning.suspicious = mFound.suspicious;
    mustGoOn();
    return store(mRunning);
}

void StartRecord::endDownload()
{
    mRunning.inDownload = false;
    mRunning.suspicious = mFound.suspicious + 1;
    waits();
    store(mRunning);
}
