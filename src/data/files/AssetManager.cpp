#include "data/files/AssetManager.h"

#include <filesystem>

#include "data/codes/Languages.h"
#include "data/codes/LoadingCodes.h"
#include "data/codes/texts/Start.h"
#include "data/files/ZipArchive.h"
#include "data/store/DataManager.h"
#include "data/text/StringTable.h"
#include "engine/io/Files.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr float kTick = 0.01f;
constexpr int kFilesPerTick = 40;  // few enough for the loading scene to go on drawing

// Names come from the server and from other players too. All files lie flat in their folder.
std::string inFolder(const std::string& folder, const std::string& name)
{
    bool leaves = contains(name, "/") || contains(name, "\\") || contains(name, "..");
    return leaves ? std::string() : folder + name;
}

int language() { return dataManager()->getLanguage(); }

}  // namespace

AssetManager* AssetManager::shareInstance() { return single<AssetManager>(); }

AssetManager::AssetManager() { getCacheFilePath(""); }

// --- Paths

std::string AssetManager::getResourcePath() const { return Files::shared().writablePath() + "assets/"; }

std::string AssetManager::getResourceFilePath(const std::string& name) const
{
    return inFolder(getResourcePath(), name);
}

std::string AssetManager::getAssetChildPath(const std::string&, const std::string& name) const
{
    return getAssetFilePath(name);
}

std::string AssetManager::getUIFilePath(const std::string& name) const
{
    if (language() == Language::kJapanese) {
        std::string japanese = getResourceFilePath("JP_" + name);
        if (isExistFile(japanese)) return japanese;
    }
    return getResourceFilePath(name);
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

// --- First run

void AssetManager::installDefaultAssets() { scheduleOnce(&AssetManager::unzipAssets, kTick); }

void AssetManager::unzipAssets()
{
    auto* archive = ZipArchive::shareInstance();
    archive->UnzipSelFileTo(Files::shared().packagePath(), "assets/defaultassets.zip");
    archive->UnzipOpenFile(getResourceFilePath("defaultassets.zip"));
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
    unschedule(&AssetManager::sc_unzipAssets);
    if (failed)
        showFailure();
    else
        completeInstallAssets();
}

// The first run stays unfinished: OK unpacks everything again, and so does the next start.
void AssetManager::showFailure()
{
    const std::string cause = Files::shared().takeWriteFailure();
    auto alert = make<THAlertView>();
    alert->initWithType(AlertType::kOk, AlertIcon::kNotice,
                        cause.empty()
                            ? dataManager()->getDefineString(StartText::kFilesDamaged)
                            : format(dataManager()->getDefineString(StartText::kSavingFails), cause),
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
    ZipArchive::shareInstance()->UnzipCloseFile();
    unschedule(&AssetManager::unzipAssets);
    unschedule(&AssetManager::sc_unzipAssets);
}

void AssetManager::completeInstallAssets() { dataManager()->completeInstallAssets(); }
