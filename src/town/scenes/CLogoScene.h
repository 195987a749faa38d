#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"

// The first thing on the screen: the publisher's logo, which stays hidden, the maker's with its jingle, then
// the title. With the title the login begins.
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
