#pragma once

#include "engine/objects/Object.h"
#include "engine/services/Http.h"

#include <atomic>
#include <deque>
#include <mutex>
#include <string>
#include <thread>

/// Told on the main thread how a package comes along.
class VeskAssetsManagerDelegateProtocol
{
public:
    virtual ~VeskAssetsManagerDelegateProtocol() = default;
    virtual void onError(int code) {}
    virtual void onProgress(int percent) {}
    virtual void onSuccess() {}
};

/// Brings one package of content up to date: fetches its version, downloads and unpacks it on a thread of its own.
class VeskAssetsManager : public Object
{
public:
    enum Error { kCreateFile = 0, kNetwork = 1, kNoNewVersion = 2, kUncompress = 3 };

    VeskAssetsManager(std::string packageAddress, std::string versionAddress, std::string folder,
                      std::string versionKey);
    ~VeskAssetsManager() override;

    /// `owner` keeps the delegate safe: once it is gone nothing is told.
    void setDelegate(Object* owner, VeskAssetsManagerDelegateProtocol* delegate);
    void setConnectionTimeout(int seconds) { mConnectSeconds = seconds; }
    int getConnectionTimeout() const { return mConnectSeconds; }
    /// The version that was found due: while the host tells another one now, there is nothing new.
    void setExpectedVersion(int version) { mExpectedVersion = version; }
    /// Asks for the version and starts when a new one is due; what can't start reports why.
    void update();
    bool checkUpdate(const HttpResponse& response);
    void deleteVersion();
    /// Bytes of the package so far.
    int64_t received() const { return mReceived; }

    /// The number that a version file holds; 0 for anything else.
    static int versionIn(const std::string& text);
    /// Some package is on its way: whoever runs the clock by hand lets real time pass.
    static bool isAnyAtWork();
    /// The folder with everything in it. Refuses whatever lies outside the writable folder.
    static bool removeDirectoryAndFile(const std::string& path);
    static bool createDirectory(const std::string& path);

private:
    struct Message {
        enum Kind { Succeeded, Record, Progress, Failed } kind;
        int value = 0;
    };
    void onVersion(const HttpResponse& version);
    void work();
    bool download();
    /// Entries that would land outside the folder end it; so does more than the disk, or the phone's memory, has room
    /// for.
    bool unpack();
    void post(Message message);
    void pump(float dt);
    void handle(const Message& message);
    void recordVersion();
    /// Bytes that may still be written: receipts and settings need some too.
    int64_t roomOnDisk() const;
    static int onTransfer(void* manager, int64_t total, int64_t received, int64_t, int64_t);

    const std::string mPackageAddress, mVersionAddress, mVersionKey;
    std::string mFolder, mVersion, mPackageFile;
    int mConnectSeconds = 0, mExpectedVersion = 0;
    const int64_t mLargestPackage, mLargestUnpacked, mKeptFree; // bytes
    const int mSlowSeconds;

    Weak<Object> mDelegateOwner;
    VeskAssetsManagerDelegateProtocol* mDelegate = nullptr;

    std::thread mThread;
    std::atomic<bool> mRuns = false, mCancelled = false;
    std::atomic<int64_t> mReceived = 0;
    std::mutex mMutex; // guards the messages
    std::deque<Message> mMessages;
    int64_t mLastReport = 0;
    Error mRefusal = kNetwork; // why the transfer was given up
};
