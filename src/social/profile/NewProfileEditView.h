#pragma once

#include "engine/scene/Director.h"
#include "game/flow/GameManager.h"
#include "ui/screens/UnbuiltWindow.h"

class PlatformUInfo;

class NewProfileEditView : public UnbuiltWindow {
public:
    NewProfileEditView() : UnbuiltWindow("New player", &UIManager::closeNewProfileView) { NOT_BUILT(); }
    bool init(PlatformUInfo*) { return UnbuiltWindow::init(); }
    void onEnter() override  // nobody can fill it in yet: the game goes on as if it were done
    {
        UnbuiltWindow::onEnter();
        Director::shared().post(Call<>([] { gameManager()->resultNewProfile(true); }));
    }
    void ImageUpdated(Dictionary* /*profile*/) { NOT_BUILT(); }
    void checkedNick(bool /*refused*/, const std::string& /*nickname*/) { NOT_BUILT(); }
    void checkedRecommender(bool /*member*/, int /*user*/) { NOT_BUILT(); }
    void setRecommender(const std::string& /*nickname*/) { NOT_BUILT(); }
    void setNewToday(const std::string& /*greeting*/) { NOT_BUILT(); }
};
