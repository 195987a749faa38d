#pragma once

#include "ui/dialogs/ITHAlertView.h"
#include "ui/kit/ModalView.h"

class MapObj;
class ResourceDownLoadThumImage;

// Shows a picture coupon in full size once its picture is downloaded. The player can delete the coupon here.
class DetailedCouponInfo : public ModalView, public ITHAlertView {
public:
    explicit DetailedCouponInfo(MapObj* coupon);
    ~DetailedCouponInfo() override;
    void Doinit();
    void callbackTHAlertView(int tag, THAlertView_ButtonType button) override;

private:
    bool isExpired() const;
    void setImage();
    void buttonDelete();

    Ref<MapObj> coupon_;
    Ref<ResourceDownLoadThumImage> download_;
};
