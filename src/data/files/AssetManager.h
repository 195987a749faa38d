#pragma once

#include <thread>

#include "data/Prelude.h"
#include "engine/scene/Node.h"
#include "ui/dialogs/ITHAlertView.h"

// Finds the game's files: they lie in "assets/" of the player's folder, without subfolders, and the pictures
// that are needed before they are unpacked among the app's own files; a prefix marks files that depend on the
// language. The manager unpacks them on the first run and after the app's package has changed. For that it is
// added to the loading scene, as its timers need a running scene.
class AssetManager : public Node, public ITHAlertView {
public:
    static AssetManager* shareInstance();
    AssetManager();
    ~AssetManager() override;

    // --- Paths. Only getGlobalResourceFilePath returns none for a missing file.
    std::string getResourcePath() const;
    std::string getResourcePath_string() const { return getResourcePath(); }
    std::string getAssetPath() const { return getResourcePath(); }
    std::string getUIPath(bool = false) const { return getResourcePath(); }
    std::string getResourceFilePath(const std::string& name) const;
    // The app's own file, if "assets/" has no newer one.
    std::string getAssetFilePath(const std::string& name) const;
    std::string getAssetChildPath(const std::string& unused, const std::string& name) const;
    // The Japanese picture if the game is in Japanese and has one.
    std::string getUIFilePath(const std::string& name) const;
    std::string getUIChildPath(const std::string& unused, const std::string& name) const;
    std::string getGlobalResourcePath() const;  // the folder and the language's file prefix
    std::string getGlobalResourcePath_string() const { return getGlobalResourcePath(); }
    std::string getGlobalResourceFilePath(const std::string& name) const;  // empty when there is no such file
    std::string getCacheFilePath(const std::string& name) const;  // empty for a name that leaves the folder
    std::string getTempPath() const { return {}; }
    bool isExistFile(const std::string& path) const;
    bool removeFile(const std::string& path) const;
    void removeAllCache() {}

    // --- Unpacking
    bool isInstalled() const;        // the files of the app's present package are unpacked and undamaged
    static std::string packageId();  // differs for every package; "" when the app has none
    void installDefaultAssets();
    void cancelUnzip();
    void completeInstallAssets();
    float getProgress() const { return progress_; }

private:
    bool canReadTables() const;
    void removeCopies() const;
    void unzipAssets();
    void sc_unzipAssets();
    void showProgressInterval();
    void markWhenOnDisk();
    void waitForMark();
    void showFailure();
    void callbackTHAlertView(int tag, THAlertView_ButtonType button) override;

    float progress_ = 0;
    bool unpacking_ = false;
    std::string package_;  // id of the package that was unpacked last, or is being unpacked
    std::thread marking_;
};
