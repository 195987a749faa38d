#pragma once

#include <memory>
#include <string>

#include "data/Prelude.h"

namespace engine {
class Download;
}

// One file fetched by address. Ask it each frame whether it still runs, and judge the file afterwards: there
// is none unless all of it has come.
class ResourceDownload : public Object {
public:
    // Already runs. The kind and the second name are only kept.
    static Ref<ResourceDownload> downloadWithURL(const std::string& url, DOWNLOAD_FILE_TYPE kind,
                                                 const std::string& path, const std::string& file);
    ~ResourceDownload() override;

    bool getRunning();
    std::string getFileName();  // the address's part after its last "/"

    virtual std::string getFilename_() const { return path_; }
    virtual void setFilename_(const std::string& path) { path_ = path; }
    virtual std::string getFile_() const { return file_; }
    virtual void setFile_(const std::string& file) { file_ = file; }
    DOWNLOAD_FILE_TYPE getType() const { return kind_; }

private:
    std::string url_, path_, file_;
    DOWNLOAD_FILE_TYPE kind_ = 0;
    std::unique_ptr<Download> download_;
};
