#pragma once

#include "hud/panels/THStatePanel.h"

class MapObj;

// The balloon over an object, which shows what the object waits for or has ready. The object creates a new
// balloon whenever that changes.
class ObjectProductionStatePanel : public THStatePanel {
public:
    ObjectProductionStatePanel(TillhavenObject* object, bool animate);
    bool init() override;
    int getState() const { return state_; }  // the state of the object when the balloon was created

    void startAnimation() override;
    bool isHit(Point inWorld) const override;

    // --- Passed on to the object
    void generate();
    void completeHarvest();
    void clean();

private:
    void showState(const MapObj& record);
    void showReady(const MapObj& record);
    void showKitchen(const std::string& idlePicture);
    void showProduct(Ref<Sprite> picture);
    template <class Icon>
    void showIcon(Point at, int tag);

    bool animate_;
    int state_ = 0;
    OBJECT_TYPE type_ = 0;
    Point middle_;  // the balloon's position before it rises
    Ref<Sprite> balloon_;
    Weak<Node> icon_, product_, badge_;
};
