#pragma once

#include <deque>
#include <unordered_map>

#include "data/Prelude.h"
#include "engine/scene/Node.h"

class ResourceDownLoadThumImage;

// Downloads players' pictures: three queues with one download each at a time, so that a long friend list
// doesn't hold up the picture in the window before it. Its per-frame check runs while it is in the running
// scene.
class ResourceDownLoadManager : public Node {
public:
    static ResourceDownLoadManager* ShareInstance();

    void PushQue(Ref<ResourceDownLoadThumImage> picture);

    // Whoever waits for a download is kept under a free index, 1 to 2000.
    static constexpr int kNoIndex = -1;  // all are taken
    int getThumbnailDownloadIndex(Object* waiting);
    void removeDownloadFromThumbnailDictionaryWithIndex(int index) { waiting_.erase(index); }
    void thumbDownloadComplete(int index) { completed_.push_back(index); }

    void moveTo(Node* parent);  // for a scene that covers the town
    void runSchedule();
    void downloadComplete();  // one a frame

private:
    struct Queue {
        std::deque<Ref<ResourceDownLoadThumImage>> pictures;
        Ref<ResourceDownLoadThumImage> current;
    };
    Queue& queueOf(THUM_IMAGE_TYPE type);
    void check(Queue& queue);
    void start(Queue& queue);

    Queue general_, friends_, followers_;
    std::unordered_map<int, Ref<Object>> waiting_;
    std::deque<int> completed_;
};
