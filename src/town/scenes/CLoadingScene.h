#pragma once

#include "data/Prelude.h"
#include "ui/kit/ModalView.h"
#include "ui/kit/TitleBackdrop.h"

class OutlinedLabel;
namespace engine {
class ProgressBar;
}

// Covers the screen and takes all touches while files or a town are loaded. The progress bar moves on by
// itself up to the middle, so that it never seems to stop. This ends when a reported progress is lower than
// the bar. A tip only appears when the player has to wait long enough to read it.
class CLoadingScene : public BlockingLayer {
public:
    using BlockingLayer::init;
    bool init(int network);  // `network` is a Network, which a label shows

    // A value of Loading.
    int getLoadingType() const { return loadingType_; }
    void setLoadingType(int type);

    // False while its picture or its tip would vanish before anybody could make it out.
    bool hasBeenSeen() const;
    void withholdTip() { tipAllowed_ = false; }  // the end is near: it couldn't be read

    void progress(float ratio);
    float getRatio();  // where the second half of the bar starts
    void setFirstHalf(bool first) { firstHalf_ = first; }
    int LoadingImageSelector();  // a random picture for a visit; −1 is the plain one

private:
    void age(float seconds);
    void virtualRatio();
    void progressRatio();
    void showBar();
    void showTip();

    TitleBackdrop title_;
    Ref<ProgressBar> bar_;
    Ref<OutlinedLabel> percentage_;
    Ref<Node> tip_;
    int loadingType_ = 0;
    float ratio_ = 0, latchedRatio_ = 0;
    float pictureAge_ = 0, tipAge_ = 0;  // seconds on the screen
    bool firstHalf_ = true, tipAllowed_ = true;
};
