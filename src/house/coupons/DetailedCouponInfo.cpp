/*
 * Shows a coupon's picture in a modal window that stays hidden until the picture's download has
 * ended. Doinit builds the hidden panel and queues the download, then setImage polls it and either
 * slides the window in or reports a failure. The failure notice and the delete question both come
 * back through callbackTHAlertView, where the tag tells them apart.
 */
#include "house/coupons/DetailedCouponInfo.h"

#include "data/codes/texts/Shop.h"
#include "data/records/MapObj.h"
#include "data/store/DataManager.h"
#include "game/flow/GameManager.h"
#include "game/rules/UserStateManager.h"
#include "net/downloads/ResourceDownLoadManager.h"
#include "net/downloads/ResourceDownLoadThumImage.h"
#include "ui/dialogs/THAlertView.h"
#include "ui/kit/TimeTexts.h"

namespace {
enum Alert { kNoPicture = 0, kDelete = 1, kDeleteExpired = 2 };
constexpr Spot kPictureSpot = fromTop(20, 20);
constexpr Size kPictureSize{888, 502};
}  // namespace

// A null coupon is replaced by an empty record, so the other methods read coupon_ without a null
// check.
DetailedCouponInfo::DetailedCouponInfo(MapObj* coupon)
    : coupon_(coupon ? Ref<MapObj>(coupon) : make<MapObj>())
{}
DetailedCouponInfo::~DetailedCouponInfo() = default;

void DetailedCouponInfo::Doinit()
{
    ModalView::init("couponDetail_border@2x.png");
    panel()->setVisible(false);
    addButtons(panel(), this,
               {{"couponDetail_btnDel", fromTop(32, 534), &DetailedCouponInfo::buttonDelete},
                {"couponDetail_btnClose", fromTop(718, 534), [this] { removeFromParent(); }}});
    if (isExpired()) place(panel(), "couponDetail_expired@2x.png", kPictureSpot, Anchor::kTopLeft, 2);
    addLabel(panel(), localeText(Text::kCouponNoRefund), {Anchor::kTop, {0, -542}},
             {.width = 480, .align = Align::Centre, .color = {194, 24, 0}, .height = 48}, Anchor::kTop, 2);

    std::string name = dataManager()->getCouponName(coupon_->getObjID());
    // Without a name download_ stays null, and setImage then reports the failure on its first
    // call.
    if (!name.empty())
        download_ = make<ResourceDownLoadThumImage>(name, ResourceDownLoadThumImage::kAnyIndex, true,
                                                    PictureQueue::kGeneral);
    if (download_ && download_->getRunning()) ResourceDownLoadManager::ShareInstance()->PushQue(download_);
    schedule(&DetailedCouponInfo::setImage);
}

bool DetailedCouponInfo::isExpired() const { return coupon_->getExpireTime() < serverSeconds(); }

void DetailedCouponInfo::setImage()
{
    // Returns until the download stops, then unschedules itself so that the rest runs once.
    if (download_ && download_->getRunning()) return;
    unschedule(&DetailedCouponInfo::setImage);
    Ref<Sprite> image = download_ ? download_->getImage() : nullptr;
    download_.reset();
    if (!image) {
        return THAlertView::notify(
            localeText(Text::kCouponPictureFailed, dataManager()->getLocaleItemName(coupon_->getObjID())),
            this, kNoPicture);
    }
    Size size = image->getContentSize();
    // Width and height are scaled separately, so the picture fills the whole frame: one of 444 by
    // 502 is drawn at twice its width and its own height.
    image->setScale(kPictureSize.width / size.width, kPictureSize.height / size.height);
    place(panel(), image, kPictureSpot, Anchor::kTopLeft, 1);
    panel()->setVisible(true);
    slideIn(Side::Above);
}

void DetailedCouponInfo::buttonDelete()
{
    THAlertView::ask(localeText(Text::kDiscardCoupon), this, isExpired() ? kDeleteExpired : kDelete);
}

void DetailedCouponInfo::callbackTHAlertView(int tag, THAlertView_ButtonType button)
{
    if (button != AlertButton::kOk) return;
    // After a failed picture, OK only closes the window. Both delete tags send the same request.
    if (tag != kNoPicture) userState()->requestDelCoupon(coupon_->getObjID(), coupon_->getUid(), 1);
    removeFromParent();
}
