#pragma once

#include "data/Prelude.h"
#include "engine/Layer.h"

class PlatformManager;

// The start screen with its login buttons; tag 123454321 on the running scene.
class PlatformLoginView : public Layer {
public:
    static Ref<PlatformLoginView> node() { return make<PlatformLoginView>(); }
    void initWithPlatformManager(PlatformManager* /*manager*/) { NOT_BUILT(); }
    void show(KD_LOGIN_TYPE /*type*/, int /*withMessage*/) { NOT_BUILT(); }
    void showLoginBtn(int) { NOT_BUILT(); }
    void hideLoginBtn() { NOT_BUILT(); }
    void showWaiting(bool /*show*/) { NOT_BUILT(); }
    void showMaintenanceError(const std::string& /*text*/) { NOT_BUILT(); }
    void setScheduledUserInfo() { NOT_BUILT(); }
};
