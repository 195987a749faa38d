#pragma once

#include <thread>

#include "data/Prelude.h"
#include "engine/scene/Node.h"
#include "ui/dialogs/ITHAlertView.h"

// Where the game's files lie: flat in "assets/" of the player's folder, with a prefix for those that depend
// on the language. It unpacks them there on the first run, and whenever the app has another package; for that
// it is added to the loading scene, whose timers it uses.
class AssetManager : public Node, public ITHAlertView {
public:
    static AssetManager* shareInstance();
    AssetManager();
    ~AssetManager() override;

    // --- Paths. None but getGlobalResourceFilePath looks whether the file exists.
    std::string getResourcePath() const;
    std::string getResourcePath_string() const { return getResourcePath(); }
    std::string getAssetPath() const { return getResourcePath(); }
    std::string getUIPath(bool = false) const { return getResourcePath(); }
    std::string getResourceFilePath(const std::string& name) const;
    std::string getAssetFilePath(const std::string& name) const { return getResourceFilePath(name); }
    std::string getAssetChildPath(const std::string& unused, const std::string& name) const;
    std::string getUIFilePath(const std::string& name) const;  // the Japanese picture where there is one
    std::string getUIChildPath(const std::string& unused, const std::string& name) const;
    std::string getGlobalResourcePath() const;  // folder and the language's prefix
    std::string getGlobalResourcePath_string() const { return getGlobalResourcePath(); }
    std::string getGlobalResourceFilePath(const std::string& name) const;  // empty when there is no such file
    std::string getCacheFilePath(const std::string& name) const;  // empty for a name that leaves the folder
    std::string getTempPath() const { return {}; }
    bool isExistFile(const std::string& path) const;
    bool removeFile(const std::string& path) const;
    void removeAllCache() {}

    // --- Unpacking
    bool isInstalled() const;        // the files are those of the app's package, and whole
    static std::string packageId();  // changes with the package; "" when there is none
    void installDefaultAssets();
    void cancelUnzip();
    void completeInstallAssets();
    float getProgress() const { return progress_; }

private:
    bool canReadTables() const;
    void unzipAssets();
    void sc_unzipAssets();
    void showProgressInterval();
    void markWhenOnDisk();
    void waitForMark();
    void showFailure();
    void callbackTHAlertView(int tag, THAlertView_ButtonType button) override;

    float progress_ = 0;
    bool unpacking_ = false;
    std::string package_;  // the last that was unpacked, or is being
    std::thread marking_;
};
