/*
 * Provides the scene of the photo viewer, with a layer that passes on the back key.
 */
#include "social/profile/DeTailScene.h"

#include "ui/screens/UIManager.h"

namespace {
// Forwards the back key to the photo viewer.
class DeTailLayer : public Layer {
public:
    bool init() override
    {
        if (!Layer::init()) return false;
        setKeypadEnabled(true);
        return true;
    }
    void keyBackClicked() override { uiManager()->closeViewBackKey(); }
};
}  // namespace

Ref<DeTailScene> DeTailScene::ShareInstance()
{
    // A weak reference doesn't keep the scene alive. Once its last owner lets go, the next call
    // makes a new one.
    static Weak<DeTailScene> shown;
    if (shown) return shown.get();
    auto scene = make<DeTailScene>();
    shown = scene;
    return scene;
}

bool DeTailScene::init()
{
    if (!Scene::init()) return false;
    addChild(make<DeTailLayer>());
    return true;
}
