#pragma once

#include "data/Prelude.h"
#include "ui/kit/ModalView.h"
#include "ui/kit/TitleBackdrop.h"

class OutlinedLabel;
namespace engine {
class ProgressBar;
}

// Covers the screen and takes all touches while files or a town are loaded. Its bar creeps forward by itself
// up to the middle, so that it never seems to stand; a real value that lies behind stops the creeping.
class CLoadingScene : public BlockingLayer {
public:
    using BlockingLayer::init;
    bool init(int network);  // a Network, which a label shows

    // One of Loading.
    int getLoadingType() const { return loadingType_; }
    void setLoadingType(int type);

    void progress(float ratio);
    float getRatio();  // where the second half of the bar starts
    void setFirstHalf(bool first) { firstHalf_ = first; }
    int LoadingImageSelector();  // the picture for a visit, by chance; −1: the plain one

private:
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
    bool firstHalf_ = true, tipAllowed_ = true;
};
