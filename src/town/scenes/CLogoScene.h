#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

// The first scene: the publisher's logo, which stays hidden, the developer's logo with its jingle, then the
// title. The login starts when the title appears.
class CLogoScene : public Layer {
public:
    bool init() override;
    void keyBackClicked() override;

private:
    void doPoNaLogo();
    void doSocialTimeOut();
    void doLogoTimeOut();
    Sprite* show(const std::string& name, int z, int tag);
};
