/*
 * Owns the request object and the action queue, and passes the calls to flush or clear actions on
 * to the queue.
 */
#include "game/rules/UserStateManager.h"

#include "game/rules/QueingManager.h"
#include "net/requests/GameRequest.h"
#include "ui/screens/UIManager.h"

UserStateManager::UserStateManager()
    : request_(std::make_unique<GameRequest>()), queue_(make<QueingManager>(request_.get()))
{}
UserStateManager::~UserStateManager() = default;

// Moves the queue's node to the town's scene, as its timer runs only there.
void UserStateManager::setUiLayer()
{
    queue_->removeFromParent();
    uiManager()->addSchedule(queue_);
}

void UserStateManager::fireSowing() { queue_->fireSowing(); }
void UserStateManager::fireInstall() { queue_->fireInstall(); }
void UserStateManager::fireFieldAction() { queue_->fireFieldAction(); }
void UserStateManager::fireEdit() { queue_->fireEdit(false); }

void UserStateManager::fireAll()
{
    // The queue holds one kind at a time, so at most one of these four calls sends something.
    fireEdit();
    fireFieldAction();
    fireInstall();
    fireSowing();
}

bool UserStateManager::hasAction() const { return queue_->hasAction(); }
void UserStateManager::resetAllActions() { queue_->resetAllAction(); }
