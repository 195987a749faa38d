/*
 * Brings the installed files up to date as a chain of timer callbacks, so no step waits inside a
 * frame for a download. checkResourceVersion decides first whether anything is due, and
 * downloadVersion then starts the chain. The list is filtered into entries_, and index_ moves
 * through it: request an archive, wait for archiveArrived_, unpack, record the version, go on.
 * Each failure leads to a limited number of new tries and then to downloadFail, which reports the
 * error and leaves finished_ as it is.
 */
#include "game/flow/ResourceUpdateManager.h"

#include <algorithm>

#include "data/codes/ErrorCodes.h"
#include "data/codes/TutorialSteps.h"
#include "data/files/ZipArchive.h"
#include "data/store/DataManager.h"
#include "data/store/ServerConfig.h"
#include "data/util/Util.h"
#include "engine/io/Files.h"
#include "engine/io/Flush.h"
#include "engine/scene/Director.h"
#include "game/bridge/NativeBridge.h"
#include "game/flow/GameManager.h"
#include "net/downloads/ResourceDownload.h"

namespace {

const char* const kVersionList = "RscVersionList.plist";
constexpr int kTries = 3;
constexpr int kEntriesAFrame = 40;

std::string pathOf(const std::string& name) { return dataManager()->getResourceFilePath(name); }

std::string addressOf(const std::string& name)
{
    std::string server = ServerConfig::getRscSVR();
    return server.empty() ? name : server + "/" + name;
}

// Accepts only four numbers joined by dots, because a version becomes part of file names and addresses.
bool isVersion(const std::string& text)
{
    int dots = 0;
    char before = '.';
    for (char c : text) {
        if (c == '.' ? before == '.' : c < '0' || c > '9') return false;
        dots += c == '.';
        before = c;
    }
    return dots == 3 && before != '.';
}

}  // namespace

ResourceUpdateManager::ResourceUpdateManager() = default;
ResourceUpdateManager::~ResourceUpdateManager() = default;

bool ResourceUpdateManager::versionCheck(const std::string& x, const std::string& y)
{
    return getVersion(x) > getVersion(y);
}

bool ResourceUpdateManager::checkResourceVersion()
{
    auto* store = dataManager();
    bool playing = store->getTutorialStep() >= TutorialStep::kFinished || store->getMyLevel() > 1;
    // A list left from an earlier run must go, or checkVersion could read it as the new one if the
    // download fails.
    Files::shared().remove(pathOf(kVersionList));
    // Players still in the tutorial at level 1 are never held up by an update. For the others,
    // equal versions count as up to date.
    finished_ = !playing || !versionCheck(store->getCurrentRSCVersion(), store->getVersion());
    return !finished_;
}

void ResourceUpdateManager::attach()
{
    removeFromParent();
    if (auto* scene = Director::shared().getRunningScene()) scene->addChild(this);
}

void ResourceUpdateManager::downloadVersion()
{
    list_ = ResourceDownload::downloadWithURL(addressOf(kVersionList), 0, pathOf(kVersionList), kVersionList);
    attach();
    schedule(&ResourceUpdateManager::downloadVersionComplete);
}

void ResourceUpdateManager::downloadVersionComplete()
{
    if (list_->getRunning()) return;
    unschedule(&ResourceUpdateManager::downloadVersionComplete);
    // The scene may hold the last reference to this node, and members are still used after
    // removeFromParent.
    Ref<Node> alive(this);
    removeFromParent();
    list_.reset();
    checkVersion();
}

void ResourceUpdateManager::checkVersion()
{
    auto* store = dataManager();
    std::string path = pathOf(kVersionList);
    Ref<Dictionary> list = readDictionary(path);
    auto* versions = list ? list->array("versionList") : nullptr;
    if (!versions) {
        // The first download doesn't count as a repeat: three more follow, and the fourth
        // unreadable list ends the update.
        if (++listTries_ > kTries) return downloadFail();
        return downloadVersion();
    }
    Files::shared().remove(path);

    int candidates = 0;
    bool installedSeen = false;
    auto due = make<Array>();
    for (auto& item : *versions) {
        auto* entry = as<Dictionary>(item);
        std::string version = entry ? entry->text("version") : std::string();
        if (!isVersion(version)) continue;
        if (installedSeen) {
            ++candidates;
            if (!versionCheck(version, store->getCurrentRSCVersion())) due->add(item);
        }
        installedSeen = installedSeen || getVersion(version) == getVersion(store->getVersion());
    }
    gameManager()->setUpdateCount(static_cast<float>(candidates));
    downloadUpdateFiles(due);
}

void ResourceUpdateManager::downloadUpdateFiles(Ref<Array> entries)
{
    entries_ = std::move(entries);
    index_ = 0;
    finished_ = entries_->empty();
    if (!finished_) doDownLoadUpdateFile();
}

std::string ResourceUpdateManager::version() const
{
    return entries_->at<Dictionary>(index_)->text("version");
}

void ResourceUpdateManager::doDownLoadUpdateFile()
{
    // Cleared before the request, since clearing it afterwards could wipe out an arrival that was
    // already reported.
    archiveArrived_ = false;
    tovakCallbackJNISSS("resource_download", addressOf(archiveName()), archiveName());
    attach();
    schedule(&ResourceUpdateManager::downloadFileComplete, 0.5f);
}

void ResourceUpdateManager::downloadFileComplete()
{
    if (!archiveArrived_) return;
    unschedule(&ResourceUpdateManager::downloadFileComplete);
    gameManager()->addDownloadCount();
    auto* archive = ZipArchive::shareInstance();
    if (!archive->UnzipOpenFile(pathOf(archiveName())) || !archive->first()) return archiveFailed();
    schedule(&ResourceUpdateManager::unzipFileWithProgress);
}

void ResourceUpdateManager::unzipFileWithProgress()
{
    auto* archive = ZipArchive::shareInstance();
    gameManager()->setUnzipCount(archive->getPercent(), 1);
    // An archive of 100 entries takes three frames: 40, 40 and 20.
    for (int i = 0; i < kEntriesAFrame && archive->hasEntry(); ++i) archive->UnzipFileTo();
    if (archive->hasEntry()) return;
    unschedule(&ResourceUpdateManager::unzipFileWithProgress);
    // A version counts as installed only once its files are on the disk.
    if (archive->failed() || !flushToDisk(Files::shared().writablePath()))
        archiveFailed();
    else
        archiveInstalled();
}

// The archive is incomplete or damaged, or couldn't be written: it is downloaded again.
void ResourceUpdateManager::archiveFailed()
{
    ZipArchive::shareInstance()->UnzipCloseFile();
    Files::shared().remove(pathOf(archiveName()));
    // The third failure of the same archive gives up. archiveInstalled sets the count back to 0,
    // so the next archive has three tries of its own.
    if (++archiveTries_ >= kTries) return downloadFail();
    // Takes back what downloadFileComplete added, so an archive that arrives twice is counted
    // once.
    gameManager()->deleteDownloadCount();
    doDownLoadUpdateFile();
}

void ResourceUpdateManager::archiveInstalled()
{
    auto* store = dataManager();
    ZipArchive::shareInstance()->UnzipCloseFile();
    Files::shared().remove(pathOf(archiveName()));
    archiveTries_ = 0;
    gameManager()->addExtractCount();
    store->setVersion(version());
    // The archive's name and version are read from the entry at index_, so closing, removing and
    // recording must all come before this step.
    ++index_;
    finished_ = index_ >= entries_->count();
    if (!finished_) return doDownLoadUpdateFile();
    // Set only after the last patch: if the update is interrupted, the next login must see that patches are
    // missing.
    store->setCurrentRSCVersion(store->getVersion());
}

void ResourceUpdateManager::downloadFail()
{
    Ref<Node> alive(this);
    archiveTries_ = listTries_ = 0;
    unscheduleAll();
    removeFromParent();
    gameManager()->setRequestError(ErrorCode::kResourcesFailed, "", false, 0);
}
