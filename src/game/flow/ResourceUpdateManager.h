#pragma once

#include <string>

#include "data/Prelude.h"
#include "engine/scene/Node.h"

class ResourceDownload;

// Updates the game's files to the version that the server announced. Downloads the list of versions, then
// each newer archive in turn, and unpacks it in small steps so that the loading scene can be drawn. A version
// counts as installed only when its whole archive has been written.
class ResourceUpdateManager : public Node {
public:
    ResourceUpdateManager();
    ~ResourceUpdateManager() override;
    bool checkResourceVersion();  // returns whether an update is needed
    void downloadVersion();       // downloads the list of versions and starts the update
    void downloadCompleteCall() { archiveArrived_ = true; }
    bool isUpdateCheck() const { return finished_; }  // the update has ended
    float getFRatio() const { return ratio_; }
    void setFRatio(float ratio) { ratio_ = ratio; }

    // Returns whether x is newer than y.
    static bool versionCheck(const std::string& x, const std::string& y);

private:
    void downloadVersionComplete();
    void checkVersion();
    void downloadUpdateFiles(Ref<Array> entries);
    void doDownLoadUpdateFile();
    void downloadFileComplete();
    void unzipFileWithProgress();
    void archiveFailed();
    void archiveInstalled();
    void downloadFail();
    void attach();  // adds this node to the running scene, as its timers need one
    std::string version() const;
    std::string archiveName() const { return formatText("Assets_%s.zip", version()); }

    Ref<Array> entries_;  // the versions that are left to install
    int index_ = 0;
    Ref<ResourceDownload> list_;
    bool archiveArrived_ = false, finished_ = false;
    int archiveTries_ = 0, listTries_ = 0;
    float ratio_ = 0;
};
