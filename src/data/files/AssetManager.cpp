#include "data/files/AssetManager.h"

#include <filesystem>
#include <fstream>

#include "data/codes/Languages.h"
#include "data/codes/LoadingCodes.h"
#include "data/codes/texts/Start.h"
#include "data/files/AESUtil.h"
#include "data/files/ZipArchive.h"
#include "data/store/DataManager.h"
#include "data/text/StringTable.h"
#include "engine/io/Files.h"
#include "engine/io/Flush.h"
#include "game/flow/GameManager.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr float kTick = 0.01f;
constexpr int kFilesPerTick = 40;  // few enough for the loading scene to go on drawing

// The server and other players supply some names, so a name must not lead out of the folder.
std::string inFolder(const std::string& folder, const std::string& name)
{
    bool leaves = contains(name, "/") || contains(name, "\\") || contains(name, "..");
    return leaves ? std::string() : folder + name;
}

constexpr const char *kArchive = "assets/defaultassets.zip", *kMark = "unpacked",
                     *kShippedVersion = "1.0.0.0";

// The unpacked game files make the archive useless, and it takes as much disk space as they do.
void removeArchive() { Files::shared().remove(Files::shared().writablePath() + kArchive); }

int language() { return dataManager()->getLanguage(); }

}  // namespace

AssetManager* AssetManager::shareInstance() { return single<AssetManager>(); }

AssetManager::AssetManager() { getCacheFilePath(""); }

AssetManager::~AssetManager() { waitForMark(); }

// --- Paths

std::string AssetManager::getResourcePath() const { return Files::shared().writablePath() + "assets/"; }

std::string AssetManager::getResourceFilePath(const std::string& name) const
{
    return inFolder(getResourcePath(), name);
}

std::string AssetManager::getAssetFilePath(const std::string& name) const
{
    const std::string file = getResourceFilePath(name);
    if (file.empty() || isExistFile(file)) return file;
    const std::string own = Files::shared().fullPath(name);
    return own.empty() ? file : own;
}

std::string AssetManager::getAssetChildPath(const std::string&, const std::string& name) const
{
    return getAssetFilePath(name);
}

std::string AssetManager::getUIFilePath(const std::string& name) const
{
    if (language() == Language::kJapanese) {
        std::string japanese = getAssetFilePath("JP_" + name);
        if (isExistFile(japanese)) return japanese;
    }
    return getAssetFilePath(name);
}

std::string AssetManager::getUIChildPath(const std::string&, const std::string& name) const
{
    return getUIFilePath(name);
}

std::string AssetManager::getGlobalResourcePath() const
{
    return getResourcePath() + languagePrefix(language());
}

std::string AssetManager::getGlobalResourceFilePath(const std::string& name) const
{
    std::string path = inFolder(getGlobalResourcePath(), name);
    return isExistFile(path) ? path : std::string();
}

std::string AssetManager::getCacheFilePath(const std::string& name) const
{
    std::string folder = getResourcePath() + "cache/";
    Files::shared().makeFolder(folder);
    return inFolder(folder, name);
}

bool AssetManager::isExistFile(const std::string& path) const
{
    std::error_code error;
    return !path.empty() && std::filesystem::exists(path, error);
}

bool AssetManager::removeFile(const std::string& path) const
{
    bool ours = path.starts_with(getResourcePath()) && !contains(path, "..");
    return ours && Files::shared().remove(path);
}

// --- Unpacking. The file "unpacked" names the package whose files are there, and is written last: after any
// interruption everything is unpacked again.

// The id is made from the end of the zip file, which holds the lengths and checksums of all entries.
std::string AssetManager::packageId()
{
    constexpr int kEnd = 100;
    std::ifstream package(Files::shared().packagePath(), std::ios::binary);
    std::string end(kEnd, '\0');
    package.seekg(-kEnd, std::ios::end).read(end.data(), kEnd);
    return package ? encodeBase64(end) : std::string();
}

bool AssetManager::isInstalled() const
{
    const std::string id = packageId();
    if (id.empty() || (id == package_ && !unpacking_)) return true;
    return Files::shared().readLine(getResourcePath() + kMark) == id && canReadTables();
}

// A table that was cut short, or that a power cut left empty, lacks the usual last characters. Only the end
// of each file is decrypted, from the start of a cipher block.
bool AssetManager::canReadTables() const
{
    constexpr int kLast = 36, kOfEachLanguage = 2, kNone = 17;
    constexpr size_t kThreeBlocks = 64;
    for (int number = 1; number <= kLast; ++number) {
        if (number == kOfEachLanguage || number == kNone) continue;
        const std::string path = getResourceFilePath(formatText("%dvelk.thd", number));
        const std::string table = Files::shared().read(path).value_or("");
        const size_t parts = table.size() / kThreeBlocks;
        const std::string end = table.substr(parts > 1 ? (parts - 1) * kThreeBlocks : 0);
        if (!contains(AESUtil().getDecryptWithRandomKey(end), "</plist>")) return false;
    }
    return true;
}

void AssetManager::installDefaultAssets()
{
    unpacking_ = true;
    waitForMark();
    Files::shared().remove(getResourcePath() + kMark);
    // Unpacking replaces patched files, so all patches must be downloaded again.
    if (dataManager()->getVersion() != kShippedVersion) dataManager()->setVersion(kShippedVersion);
    scheduleOnce(&AssetManager::unzipAssets, kTick);
}

// Earlier packages also held the app's own files. The copies that they left would hide newer pictures.
void AssetManager::removeCopies() const
{
    std::error_code ignored;
    const auto app = std::filesystem::path(Files::shared().packagePath()).parent_path();
    for (auto& own : std::filesystem::directory_iterator(app, ignored))
        Files::shared().remove(getResourceFilePath(own.path().filename()));
}

void AssetManager::unzipAssets()
{
    auto* archive = ZipArchive::shareInstance();
    package_ = packageId();  // read now, as an app update may replace the package meanwhile
    removeArchive();         // left by a start that was interrupted
    removeCopies();
    archive->UnzipSelFileTo(Files::shared().packagePath(), kArchive);
    archive->UnzipOpenFile(Files::shared().writablePath() + kArchive);
    archive->first();
    schedule(&AssetManager::sc_unzipAssets, kTick);
}

void AssetManager::sc_unzipAssets()
{
    auto* archive = ZipArchive::shareInstance();
    progress_ = archive->getPercent();
    scheduleOnce(&AssetManager::showProgressInterval, kTick);
    int batchEnd = archive->getWritten() + kFilesPerTick;
    while (archive->hasEntry() && archive->getWritten() < batchEnd) archive->UnzipFileTo();
    if (archive->hasEntry()) return;
    bool failed = archive->failed();
    archive->UnzipCloseFile();
    removeArchive();
    unschedule(&AssetManager::sc_unzipAssets);
    if (failed) return showFailure();
    unpacking_ = false;
    markWhenOnDisk();
    // The login's reply was parsed with the old package's tables, so the game asks for the data again.
    if (!dataManager()->isInit()) return gameManager()->initGameData(false);
    completeInstallAssets();
}

// Writing to a slow disk may take seconds, so a thread waits for the disk instead of the player.
void AssetManager::markWhenOnDisk()
{
    marking_ = std::thread([folder = getResourcePath(), package = package_] {
        if (flushToDisk(folder)) Files::shared().write(folder + kMark, package);
    });
}

void AssetManager::waitForMark()
{
    if (marking_.joinable()) marking_.join();
}

// The alert's OK button, or the next start of the app, unpacks everything again.
void AssetManager::showFailure()
{
    const std::string cause = Files::shared().takeWriteFailure();
    auto alert = make<THAlertView>();
    alert->initWithType(AlertType::kOk, AlertIcon::kNotice,
                        cause.empty()
                            ? dataManager()->getDefineString(StartText::kFilesDamaged)
                            : formatText(dataManager()->getDefineString(StartText::kSavingFails), cause),
                        this);
    alert->showUpdateEssentialDialog();
}

void AssetManager::callbackTHAlertView(int, THAlertView_ButtonType) { installDefaultAssets(); }

void AssetManager::showProgressInterval()
{
    uiManager()->loadingSceneProgress(progress_, LoadingPhase::kFiles);
}

void AssetManager::cancelUnzip()
{
    if (!std::exchange(unpacking_, false)) return;  // the shared ZipArchive may be unpacking a patch
    ZipArchive::shareInstance()->UnzipCloseFile();
    unschedule(&AssetManager::unzipAssets);
    unschedule(&AssetManager::sc_unzipAssets);
}

void AssetManager::completeInstallAssets() { dataManager()->completeInstallAssets(); }
