/*
 * Each queue keeps the picture being downloaded at its front. `PushQue` and every reported index
 * that has a listener lead to `check`, which drops a finished front picture and lets `start` run
 * the next one that still lacks its file. Finished indices wait in `completed_` until
 * `downloadComplete` looks up the listener, tells it and moves its queue on.
 */
#include "net/downloads/ResourceDownLoadManager.h"

#include "data/store/DataManager.h"
#include "engine/core/Clock.h"
#include "engine/core/Single.h"
#include "net/downloads/ResourceDownLoadThumImage.h"

namespace {
constexpr int kMostWaiting = 2000;
}

ResourceDownLoadManager* ResourceDownLoadManager::ShareInstance()
{
    return single<ResourceDownLoadManager>();
}

void ResourceDownLoadManager::PushQue(Ref<ResourceDownLoadThumImage> picture)
{
    Queue& queue = queueOf(picture->getFriendType());
    queue.pictures.push_back(std::move(picture));
    check(queue);
}

ResourceDownLoadManager::Queue& ResourceDownLoadManager::queueOf(THUM_IMAGE_TYPE type)
{
    if (type == PictureQueue::kFriends) return friends_;
    return type == PictureQueue::kFollowers ? followers_ : general_;
}

void ResourceDownLoadManager::check(Queue& queue)
{
    if (queue.current && !queue.pictures.empty()) {
        if (queue.current->getRunning()) return;
        // `start` leaves the running picture in the queue, so the front one is `current` here.
        queue.pictures.front()->setRunning(false);
        queue.pictures.pop_front();
    }
    start(queue);
}

void ResourceDownLoadManager::start(Queue& queue)
{
    queue.current.reset();
    while (!queue.pictures.empty()) {
        Ref<ResourceDownLoadThumImage> next = queue.pictures.front();
        // The file may have arrived since the picture was queued, for instance through another
        // queue.
        if (next->getRunning() && !dataManager()->isExistFile(next->getFileFullPath())) {
            queue.current = next;
            return next->run();
        }
        next->setRunning(false);
        queue.pictures.pop_front();
    }
}

int ResourceDownLoadManager::getThumbnailDownloadIndex(Object* waiting)
{
    // With all indices taken, the search below would never end.
    if (waiting_.size() >= kMostWaiting) return kNoIndex;
    int index;
    do index = static_cast<int>(Random::next() % kMostWaiting) + 1;
    while (waiting_.contains(index));
    waiting_[index] = waiting;
    return index;
}

void ResourceDownLoadManager::moveTo(Node* parent)
{
    removeFromParent(false);
    if (parent) parent->addChild(this);
    runSchedule();
}

void ResourceDownLoadManager::runSchedule()
{
    // Repeated calls must leave only one schedule.
    unschedule(&ResourceDownLoadManager::downloadComplete);
    schedule(&ResourceDownLoadManager::downloadComplete);
}

void ResourceDownLoadManager::downloadComplete()
{
    if (completed_.empty()) return;
    int index = completed_.front();
    completed_.pop_front();
    auto found = waiting_.extract(index);
    if (!found) return check(general_);

    // Keeps the listener alive after its entry has left the map, even if `check` drops it from the
    // queue.
    Ref<Object> waiting = found.mapped();
    THUM_IMAGE_TYPE type = PictureQueue::kGeneral;
    if (auto* loader = as<IThumbnailLoad>(waiting)) {
        loader->setCompleteDownload(index);
        type = loader->getThumType();
        // Two requests for the same picture share one download.
        std::string path = loader->getThumbnailPath();
        for (auto& picture : queueOf(type).pictures) {
            // Marked pictures stay queued until `start` drops them. In the general queue a
            // duplicate is tried again if its file is still missing.
            if (type != PictureQueue::kGeneral && picture->getFileFullPath() == path)
                picture->setRunning(false);
        }
    }
    check(queueOf(type));
}
