/*
 * Fetches a package's version and archive, unpacks the archive into a folder and reports to a
 * delegate. update() asks for the version, onVersion() checks it and starts a worker thread, and
 * work() downloads and unpacks there. The worker doesn't call the delegate or store the version
 * itself: it queues messages under a mutex, and pump() handles one a frame on the main thread.
 * Cancelling is a flag that the worker looks at during the transfer and between the archive's
 * entries.
 */
#include "startup/VeskAssetsManager.h"

#include "core/Session.h"
#include "engine/drawing/Decoder.h"
#include "engine/services/Downloads.h"
#include "engine/services/Files.h"
#include "engine/services/Log.h"
#include "engine/services/Settings.h"
#include "engine/services/Trust.h"
#include "engine/time/Scheduler.h"
#include "startup/Package.h"

#include <curl/curl.h>
#include <json/json.h>
#include <minizip/unzip.h>
#include <sys/stat.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <memory>

namespace
{
constexpr const char* kPackageName = "package.part";
constexpr int kSlowSeconds = 30;           // unless the settings say otherwise
constexpr long kSlowestBytesASecond = 500; // a poor mobile network still manages this
constexpr long kForbidden = 403, kNotFound = 404;
constexpr int kChunk = 8192;
constexpr mode_t kFolderRights = 0755;
constexpr size_t kLongestName = 511;
constexpr int kPackageMegabytes = 256, kUnpackedMegabytes = 512,
              kFreeMegabytes = 64;                              // unless the settings say otherwise
constexpr int kRoomOfAnEntry = 4096;                            // what even an empty one takes on a disk
constexpr int64_t kMostXml = 32 << 20, kMostPixels = 256 << 20; // what ships has 3 MB and 143 million

// Counts the workers of all managers. It is raised before a thread starts and lowered as the
// worker's last step.
std::atomic<int> atWork = 0;

using File = std::unique_ptr<FILE, int (*)(FILE*)>;

File openForWriting(const std::string& path)
{
    return File(std::fopen(path.c_str(), "wb"), &std::fclose);
}

// The steady clock doesn't jump when the phone's time is set, so the pauses between reports stay
// right.
int64_t milliseconds()
{
    using namespace std::chrono;
    return duration_cast<std::chrono::milliseconds>(steady_clock::now().time_since_epoch()).count();
}

int64_t limit(const char* setting, int megabytes)
{
    // Widened before the multiplication: 2048 MB would already overflow a 32-bit int.
    return int64_t{settings().number(setting, megabytes)} * (1 << 20);
}

// Accepts relative names that can't climb out of the folder. The package's own file is refused
// too, since it is being read while the entries are written; normalizing also catches
// "./package.part".
bool staysInside(const std::string& name)
{
    if (name.empty() || name.front() == '/' || name.find('\\') != std::string::npos ||
        std::filesystem::path(name).lexically_normal() == kPackageName)
        return false;
    // Compares whole parts, so "a..b" passes, while "a/../b" is refused although it would stay
    // inside.
    for (const std::filesystem::path& part : std::filesystem::path(name))
        if (part == "..")
            return false;
    return true;
}

/// Only what was unpacked to the end gets it.
bool isMarker(const std::string& name)
{
    // Looks at the first part alone, so neither a file nor a folder of that name can come out of
    // an archive. The name mustn't be empty; staysInside() has to be asked before.
    return *std::filesystem::path(name).lexically_normal().begin() == Package::kMarker;
}

// Takes the bytes that really come out off the room, not the size that the archive states.
bool copyEntry(unzFile archive, const std::string& target, int64_t& room)
{
    File file = openForWriting(target);
    if (!file || unzOpenCurrentFile(archive) != UNZ_OK)
        return false;
    char chunk[kChunk];
    int size = 0;
    // Leaves size at 0 at the entry's end, negative after a read error, and positive when room or
    // disk ran out. The return below relies on that.
    while ((size = unzReadCurrentFile(archive, chunk, sizeof(chunk))) > 0)
        if ((room -= size) < 0 || std::fwrite(chunk, static_cast<size_t>(size), 1, file.get()) != 1)
            break;
    const bool isIntact = unzCloseCurrentFile(archive) == UNZ_OK; // compares the checksum
    // Closed by hand, because the last buffered bytes are written only now and a full disk may
    // show here first.
    return isIntact && size == 0 && std::fclose(file.release()) == 0;
}

/// What a package may still take: bytes on the disk, and memory once the game reads it. A few packed bytes can become
/// gigabytes there, though no file by itself is too large.
struct Room {
    int64_t disk, xml = kMostXml, pixels = kMostPixels;
};

// Measures a file that is already unpacked. A picture counts by its pixels: one of 2048 x 2048
// takes 4194304, so 64 of them use up the allowance exactly and the next is refused.
bool leavesRoom(const std::string& file, Room& room)
{
    std::error_code error;
    if (file.ends_with(".xml"))
        room.xml -= static_cast<int64_t>(std::filesystem::file_size(file, error));
    const Size picture = lookAtPicture(file).size;
    room.pixels -= static_cast<int64_t>(picture.width * picture.height);
    if (room.xml < 0 || room.pixels < 0)
        logLine("A package's tables or pictures would take too much memory.");
    return !error && room.xml >= 0 && room.pixels >= 0;
}

bool unpackEntry(unzFile archive, const std::string& target, Room& room)
{
    // Charged for folders and empty files as well, so 512 MB end after 131072 entries even if
    // these hold nothing.
    room.disk -= kRoomOfAnEntry;
    if (room.disk < 0)
        return false;
    // Files don't get their parent folders made, so an archive has to list a folder before what
    // lies in it, unless it exists already.
    if (target.back() == '/')
        return VeskAssetsManager::createDirectory(target);
    return copyEntry(archive, target, room.disk) && leavesRoom(target, room);
}
} // namespace

VeskAssetsManager::VeskAssetsManager(std::string packageAddress, std::string versionAddress, std::string folder,
                                     std::string versionKey)
    : mPackageAddress(std::move(packageAddress)), mVersionAddress(std::move(versionAddress)),
      mVersionKey(std::move(versionKey)), mFolder(std::move(folder)),
      mLargestPackage(limit("largest_package_mb", kPackageMegabytes)),
      mLargestUnpacked(limit("largest_unpacked_mb", kUnpackedMegabytes)),
      mKeptFree(limit("kept_free_mb", kFreeMegabytes)),
      mSlowSeconds(settings().number("slow_download_seconds", kSlowSeconds))
{
    // Entry names are appended directly, so the folder has to end in a slash.
    if (mFolder.empty() || mFolder.back() != '/')
        mFolder += '/';
    mPackageFile = mFolder + kPackageName;
    mainScheduler().everyFrame(Callback<float>(this, &VeskAssetsManager::pump));
}

VeskAssetsManager::~VeskAssetsManager()
{
    // The flag lets the worker stop early. The join has to follow, since destroying a joinable
    // std::thread ends the program and the worker still uses this object.
    mCancelled = true;
    if (mThread.joinable())
        mThread.join();
}

void VeskAssetsManager::setDelegate(Object* owner, VeskAssetsManagerDelegateProtocol* delegate)
{
    mDelegateOwner = owner;
    mDelegate = delegate;
}

void VeskAssetsManager::deleteVersion()
{
    settings().setText(mVersionKey, "");
}

bool VeskAssetsManager::isAnyAtWork()
{
    return atWork > 0;
}

// Returns 0 for whatever is no version: a long text such as an error page, a negative number, or
// one without leading digits.
int VeskAssetsManager::versionIn(const std::string& text)
{
    constexpr size_t kLongest = 16; // with the line's end
    return text.size() > kLongest ? 0 : std::max(std::atoi(text.c_str()), 0);
}

// --- Main thread ---

bool VeskAssetsManager::checkUpdate(const HttpResponse& response)
{
    const int version = versionIn(response.body);
    if (!response.succeeded || version == 0) {
        post({Message::Failed, kNetwork});
        return false;
    }
    // Made from the number, not the text, so a line end in the response can't make the same
    // version look new.
    mVersion = std::to_string(version);
    // An expected version of 0 accepts any that differs from the stored one; otherwise the host
    // has to offer exactly the expected one.
    if (settings().text(mVersionKey) != mVersion && (mExpectedVersion == 0 || mExpectedVersion == version))
        return true;
    post({Message::Failed, kNoNewVersion});
    return false;
}

void VeskAssetsManager::update()
{
    if (mRuns)
        return;
    // Posted like the worker's errors, so the delegate hears of it from pump() and not from inside
    // this call.
    if (mVersionAddress.empty() || mPackageAddress.find(".zip") == std::string::npos) {
        post({Message::Failed, kNetwork});
        return;
    }
    ::download(mVersionAddress, {this, &VeskAssetsManager::onVersion});
}

void VeskAssetsManager::onVersion(const HttpResponse& version)
{
    // Asked again because two calls of update() can both be waiting for their answer. The second
    // answer then mustn't touch mVersion while the worker runs.
    if (mRuns || !checkUpdate(version))
        return;
    // A worker that has finished is still joinable, and assigning to a joinable std::thread would
    // end the program.
    if (mThread.joinable())
        mThread.join();
    // Set before the thread exists: a quick worker could otherwise clear it first, and it would
    // stay set for good.
    mRuns = true;
    ++atWork;
    try {
        mThread = std::thread(&VeskAssetsManager::work, this);
    } catch (const std::system_error&) {
        mRuns = false;
        --atWork;
        post({Message::Failed, kNetwork});
    }
}

void VeskAssetsManager::pump(float)
{
    Message message;
    {
        // The lock ends with this block, before the message is handled: the delegate may call
        // update(), which can post and needs the same mutex.
        const std::lock_guard lock(mMutex);
        if (mMessages.empty())
            return;
        message = mMessages.front();
        mMessages.pop_front();
    }
    // Once loading has finished, messages are still taken from the queue but dropped.
    if (!session().loadingFinished)
        handle(message);
}

void VeskAssetsManager::handle(const Message& message)
{
    const Ref<VeskAssetsManager> held = this; // the next stage replaces this one from inside the report
    VeskAssetsManagerDelegateProtocol* delegate = mDelegateOwner ? mDelegate : nullptr;
    // The version is stored once the archive has arrived, before it is unpacked, and again after
    // success. It is therefore no proof that the content is whole.
    if (message.kind == Message::Succeeded || message.kind == Message::Record)
        recordVersion();
    // Done before the delegate is told, so that it finds the archive gone and the new files
    // announced.
    if (message.kind == Message::Succeeded) {
        std::error_code error;
        std::filesystem::remove(mPackageFile, error);
        files().contentChanged();
    }
    if (!delegate)
        return;
    if (message.kind == Message::Succeeded)
        delegate->onSuccess();
    else if (message.kind == Message::Progress)
        delegate->onProgress(message.value);
    else if (message.kind == Message::Failed)
        delegate->onError(message.value);
}

void VeskAssetsManager::recordVersion()
{
    settings().setText(mVersionKey, mVersion);
    settings().flush();
}

// --- Worker thread ---

void VeskAssetsManager::post(Message message)
{
    const std::lock_guard lock(mMutex);
    mMessages.push_back(message);
}

void VeskAssetsManager::work()
{
    // download() posts its own failures, whereas unpack() just returns false and is reported here.
    if (download()) {
        post({Message::Record});
        post(unpack() ? Message{Message::Succeeded} : Message{Message::Failed, kUncompress});
    }
    mRuns = false;
    --atWork;
}

bool VeskAssetsManager::download()
{
    File file = openForWriting(mPackageFile);
    if (!file) {
        post({Message::Failed, kCreateFile});
        return false;
    }
    const std::unique_ptr<CURL, void (*)(CURL*)> transfer(curl_easy_init(), &curl_easy_cleanup);
    CURLcode result = CURLE_FAILED_INIT;
    if (CURL* handle = transfer.get()) {
        beginTransfer(handle, mPackageAddress);
        curl_easy_setopt(handle, CURLOPT_WRITEDATA, file.get());
        // Without it the body of an error page would be stored as the package and the transfer
        // would count as a success.
        curl_easy_setopt(handle, CURLOPT_FAILONERROR, 1L);
        // Keeps libcurl from using signals for its timeouts, which doesn't suit a program with
        // several threads.
        curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(handle, CURLOPT_CONNECTTIMEOUT, static_cast<long>(mConnectSeconds));
        curl_easy_setopt(handle, CURLOPT_LOW_SPEED_LIMIT, kSlowestBytesASecond);
        curl_easy_setopt(handle, CURLOPT_LOW_SPEED_TIME, static_cast<long>(mSlowSeconds));
        // Progress calls are off by default; onTransfer() would not run, and with it neither the
        // limits nor the cancelling.
        curl_easy_setopt(handle, CURLOPT_NOPROGRESS, 0L);
        curl_easy_setopt(handle, CURLOPT_XFERINFODATA, this);
        curl_easy_setopt(handle, CURLOPT_XFERINFOFUNCTION, &VeskAssetsManager::onTransfer);
        result = curl_easy_perform(handle);
        long status = 0;
        curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &status);
        if (status == kNotFound || status == kForbidden) { // some hosts forbid what they don't have
            logLine("The patch host doesn't hand out the package that it announces.");
            mRefusal = kNoNewVersion;
        }
    }
    // The file is closed here only after a complete transfer. In the other cases its owner closes
    // it on return.
    if (result == CURLE_OK && std::fclose(file.release()) == 0)
        return true;
    std::remove(mPackageFile.c_str());
    // A result of CURLE_OK at this point means that closing failed, so it counts as a write error.
    // Other failures carry the reason in mRefusal.
    const bool cannotWrite = result == CURLE_OK || result == CURLE_WRITE_ERROR;
    post({Message::Failed, cannotWrite ? kCreateFile : mRefusal});
    return false;
}

int64_t VeskAssetsManager::roomOnDisk() const
{
    std::error_code error;
    const std::filesystem::space_info space = std::filesystem::space(mFolder, error);
    // Can be negative when less than the reserve is free, which refuses any package. If the disk
    // can't be asked, the limit for unpacked content stands in.
    return error ? mLargestUnpacked : static_cast<int64_t>(space.available) - mKeptFree;
}

int VeskAssetsManager::onTransfer(void* self, int64_t total, int64_t received, int64_t, int64_t)
{
    constexpr int64_t kSmallestTotal = 100, kReportEvery = 200;
    auto* manager = static_cast<VeskAssetsManager*>(self);
    // The total is 0 while the host hasn't told it; then what has arrived is the best measure.
    const int64_t size = std::max(total, received);
    manager->mReceived = received;
    // The room needed is the rest of the download plus at least the archive's size again: with 40
    // of 100 MB received, 160 MB.
    if (size > manager->mLargestPackage)
        manager->mRefusal = kUncompress;
    else if (2 * size - received > manager->roomOnDisk()) // it is unpacked beside itself
        manager->mRefusal = kCreateFile;
    // A value other than 0 makes libcurl abort, and download() then posts mRefusal.
    if (manager->mCancelled || manager->mRefusal != kNetwork)
        return 1;
    const int64_t now = milliseconds();
    // Small totals are left out, which also keeps 0 from being a divisor. At most five reports a
    // second go into a queue that is emptied by one a frame.
    if (total > kSmallestTotal && now - manager->mLastReport >= kReportEvery) {
        manager->mLastReport = now;
        manager->post({Message::Progress, static_cast<int>(received * 100 / total)});
    }
    return 0;
}

bool VeskAssetsManager::unpack()
{
    const std::unique_ptr<void, int (*)(unzFile)> archive(unzOpen(mPackageFile.c_str()), &unzClose);
    unz_global_info content{};
    if (!archive || unzGetGlobalInfo(archive.get(), &content) != UNZ_OK) {
        logLine("A package is no zip archive.");
        return false;
    }

    // Measured after the download, so the archive's own bytes are already gone from the free
    // space.
    Room room{std::min(mLargestUnpacked, roomOnDisk())};
    for (uLong i = 0; i < content.number_entry; ++i) {
        if (mCancelled) // the game ends; the next start fetches the package again
            return false;
        unz_file_info entry{};
        // The spare zero ends a name that fills the buffer. Longer ones are refused below, since a
        // shortened name would be a different file.
        char name[kLongestName + 1] = {};
        // An opened archive already stands at its first entry, so the step forward begins with the
        // second. The name is checked before anything is written, and a marker is passed over
        // without failing the package.
        if ((i > 0 && unzGoToNextFile(archive.get()) != UNZ_OK) ||
            unzGetCurrentFileInfo(archive.get(), &entry, name, kLongestName, nullptr, 0, nullptr, 0) != UNZ_OK ||
            entry.size_filename > kLongestName || !staysInside(name) ||
            (!isMarker(name) && !unpackEntry(archive.get(), mFolder + name, room))) {
            // Quoted because the name comes from the archive and may hold control characters.
            logLine("A package holds an entry that can't be unpacked: %s", Json::valueToQuotedString(name).c_str());
            return false;
        }
    }
    return true;
}

// --- Folders ---

bool VeskAssetsManager::removeDirectoryAndFile(const std::string& path)
{
    const std::string& writable = files().writablePath();
    // Deletes whole trees, so the path has to end in a slash and lie below the writable folder;
    // that folder itself and any ".." are refused.
    if (path.empty() || path.back() != '/' || !path.starts_with(writable) || path.size() == writable.size() ||
        path.find("..", writable.size()) != std::string::npos)
        return false;
    std::error_code error;
    std::filesystem::remove_all(path.substr(0, path.size() - 1), error); // links are removed, not followed
    // A folder that didn't exist is no error and counts as removed.
    return !error;
}

bool VeskAssetsManager::createDirectory(const std::string& path)
{
    // Makes the parents from the top down: "/a/b/" gives "/a", then "/a/b". The search starts at 1
    // to skip the root's slash.
    for (size_t end = path.find('/', 1); end != std::string::npos; end = path.find('/', end + 1))
        mkdir(path.substr(0, end).c_str(), kFolderRights);
    mkdir(path.c_str(), kFolderRights);
    std::error_code error;
    // The results of mkdir are ignored, as it also fails for folders that exist. This check
    // decides, and a plain file of that name gives false.
    return std::filesystem::is_directory(path, error);
}
