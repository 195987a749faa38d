#pragma once

#include <deque>
#include <unordered_map>

#include "data/Prelude.h"
#include "engine/scene/Node.h"

class ResourceDownLoadThumImage;

// Downloads players' pictures in three queues, each with one download at a time. So a long friend list
// doesn't delay the pictures of a window in front of it. The node checks its queues each frame while it is in
// the running scene.
class ResourceDownLoadManager : public Node {
public:
    static ResourceDownLoadManager* ShareInstance();

    void PushQue(Ref<ResourceDownLoadThumImage> picture);

    // Each listener is stored under a free index from 1 to 2000.
    static constexpr int kNoIndex = -1;  // returned when all indices are taken
    int getThumbnailDownloadIndex(Object* waiting);
    void removeDownloadFromThumbnailDictionaryWithIndex(int index) { waiting_.erase(index); }
    void thumbDownloadComplete(int index) { completed_.push_back(index); }

    void moveTo(Node* parent);  // moves this node to a scene that covers the town
    void runSchedule();
    void downloadComplete();  // reports one finished download per frame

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
