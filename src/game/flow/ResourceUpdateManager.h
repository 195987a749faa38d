#pragma once

#include <string>

#include "data/Prelude.h"
#include "engine/scene/Node.h"

class ResourceDownload;

// Brings the game's files up to the version that the server announced: the list of versions, then each newer
// archive in turn, unpacked in slices so that the loading scene goes on drawing. A version counts as
// installed only once all of its archive was written.
class ResourceUpdateManager : public Node {
public:
    ResourceUpdateManager();
    ~ResourceUpdateManager() override;
    bool checkResourceVersion();  // whether an update is due
    void downloadVersion();       // the list; then everything else follows
    void downloadCompleteCall() { archiveArrived_ = true; }
    bool isUpdateCheck() const { return finished_; }  // nothing is left to do
    float getFRatio() const { return ratio_; }
    void setFRatio(float ratio) { ratio_ = ratio; }

    static bool versionCheck(const std::string& x, const std::string& y);  // x is newer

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
    void attach();  // timers run only in the running scene
    std::string version() const;
    std::string archiveName() const { return format("Assets_%s.zip", version()); }

    Ref<Array> entries_;  // of the versions that are still to be installed
    int index_ = 0;
    Ref<ResourceDownload> list_;
    bool archiveArrived_ = false, finished_ = false;
    int archiveTries_ = 0, listTries_ = 0;
    float ratio_ = 0;
};
