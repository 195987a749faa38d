#pragma once

#include <memory>
#include <string>

#include "data/Prelude.h"

namespace engine {
class Download;
}

// Downloads one file. The caller checks each frame whether the download still runs. Afterwards the file
// exists only if it was downloaded completely.
class ResourceDownload : public Object {
public:
    // Creates a download and starts it. The kind and the last name are only stored.
    static Ref<ResourceDownload> downloadWithURL(const std::string& url, DOWNLOAD_FILE_TYPE kind,
                                                 const std::string& path, const std::string& file);
    ~ResourceDownload() override;

    bool getRunning();
    std::string getFileName();  // the part of the address after the last "/"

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
