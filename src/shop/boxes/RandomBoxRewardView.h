#pragma once

#include "engine/scene/Layer.h"
#include "ui/kit/BackKeyPanel.h"
#include "ui/parts/Card.h"

class THRandomBoxReward;

// Lists the possible rewards of a random box, or the contents of a package or cash pack.
class RandomBoxRewardView : public Layer, public BackKeyPanel {
public:
    using Layer::init;
    bool init(Array* rewards, Point arrow);  // the arrow points at the card whose contents are listed
    void backKey() override { DoCloseButton(); }

private:
    void DoInitTableView(Array* rewards);
    void DoCloseButton();
};

class RandomBoxRewardItem : public Card {
public:
    using Card::init;
    bool init(THRandomBoxReward* reward);

private:
    void showObject(MapObj* object, const std::string& amount);
    void show(const std::string& name, Ref<Sprite> picture, const std::string& line, float sink = 0,
              Size box = {135, 99});
};
