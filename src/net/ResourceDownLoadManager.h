#pragma once

#include "data/Prelude.h"
#include "engine/Node.h"

// Gets players' pictures through the platform side, a few at a time.
class ResourceDownLoadManager : public Node {
public:
    static ResourceDownLoadManager* ShareInstance() { return single<ResourceDownLoadManager>(); }
    void thumbDownloadComplete(int /*index*/) { NOT_BUILT(); }
};
