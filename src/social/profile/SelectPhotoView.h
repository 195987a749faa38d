#pragma once

#include "ui/kit/BackKeyPanel.h"
#include "ui/kit/ModalView.h"

// Asks whether the photo for a slot comes from the camera or from the album.
class SelectPhotoView : public ModalView, public BackKeyPanel {
public:
    void backKey() override;
    using ModalView::init;
    bool init(int slot);
    void doCloseButton();

private:
    void runCameraButton();
    void runGalleryButton();
    void handOver(int command);

    int slot_ = 0;
};
