#pragma once

#include "hud/panels/ObjectWindow.h"

// Shows a landmark's present and next level, and the progress that the mixed-in eco points have made.
class LandMarkObjectInfoPanel : public ObjectWindow {
public:
    LandMarkObjectInfoPanel();
    static Ref<LandMarkObjectInfoPanel> node() { return make<LandMarkObjectInfoPanel>(); }
    void doInitial(TillhavenObject* landmark);
    void doClose() override;

    void SetLankMarkObjectouch(bool on);               // enables or disables the panel's buttons
    void setLandMarkTHObj(TillhavenObject* landmark);  // after a mix: the gauge rises to the new value

private:
    void drawCurrentLevel();
    void drawNextLevel();
    void drawLastLevel();
    void removeView() override;

    void doDrawProgress();
    void showPercent(int percent);
    void raiseGauge();
    void finishGauge();

    struct Progress {
        int64_t has, needs;  // eco points since the beginning of the level
        int percent() const;
    };
    Progress progress() const;
    Ref<MapObj> levelRecord(int level) const;
    bool isLastLevel(int level) const;

    Weak<MenuItem> mixButton_;
    Weak<ProgressBar> bar_;
    Weak<OutlinedLabel> percentLabel_;
    Weak<Label> pointsLabel_;
    int drawnLevel_ = 0, drawnPercent_ = 0;
    bool levelRose_ = false;
    bool celebrating_ = false;  // the celebration then enables the town's touches instead of this panel
};
