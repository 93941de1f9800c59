#include "startup/StartRecord.h"

#include "core/Shared.h"
#include "engine/services/Settings.h"
#include "startup/Package.h"

namespace
{
constexpr const char *kFailed = "starts_failed", *kInDownload = "start_in_download";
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
    return settings().flush();
}

void StartRecord::begin()
{
    mFound = {settings().number(kFailed), settings().flag(kInDownload)};
    const bool isPlain = mFound.failed % kTurns >= kPatience;
    mRunning = {mFound.failed + 1, mFound.inDownload && !isPlain};
    mReadsPackages = store(mRunning) && !isPlain;
    mFindsCulprit = mFound.failed % kTurns == kPatience && !mFound.inDownload; // later the shipped content failed too
    waits();
}

void StartRecord::left()
{
    if (mIfLeft.failed == 0 && std::exchange(mFindsCulprit, false))
        blamePackage();
    store(mIfLeft);
}

void StartRecord::cameBack()
{
    store(mRunning);
}

bool StartRecord::beginDownload()
{
    mRunning.inDownload = true;
    mustGoOn();
    return store(mRunning);
}

void StartRecord::endDownload()
{
    mRunning.inDownload = false;
    waits();
    store(mRunning);
}
