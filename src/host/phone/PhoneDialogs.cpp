/*
 * Shows at most one question and one page over the running scene and turns their buttons into
 * calls of the stored functions. Weak references follow the alerts, so one that disappears with
 * its scene counts as closed. Both kinds report to callbackTHAlertView, which tells them apart by
 * tag.
 */
#include "host/phone/PhoneDialogs.h"

#include "data/store/DataManager.h"
#include "engine/scene/Director.h"
#include "host/server/LocalContent.h"
#include "ui/kit/TitleBackdrop.h"

namespace {

constexpr int kAboveAll = 100000;
enum Tag { kQuestion, kPage };

}  // namespace

Weak<THAlertView> PhoneDialogs::open(THAlertView_Type type, const std::string& text, ITHAlertView* listener)
{
    auto alert = make<THAlertView>();
    // An alert needs a running scene; without one the caller gets an empty reference.
    if (!Director::shared().getRunningScene() || !alert->initWithType(type, type, text, listener)) return {};
    alert->showOverAll(kAboveAll);
    return alert;
}

void PhoneDialogs::askToLeave(std::function<void()> leave)
{
    if (auto question = question_.hold()) return question->close();
    leave_ = std::move(leave);
    question_ = open(AlertType::kOkCancel, localText("phone.leave"), this);
}

void PhoneDialogs::showPage(const std::string& text, std::function<void()> read)
{
    if (auto page = page_.hold()) page->close();
    // Takes the same path as the page's button, so `read` runs here too.
    if (text.empty()) return callbackTHAlertView(kPage, AlertButton::kOk);
    read_ = std::move(read);
    page_ = open(AlertType::kOk, text, this);
    if (auto page = page_.hold()) page->setTag(kPage);
}

void PhoneDialogs::showTitle()
{
    auto scene = make<Scene>();
    TitleBackdrop::add(scene, Director::shared().getWinSize(), "loadingTitle_imgTitle_aos.png",
                       dataManager()->getBILoadingImage());
    Director::shared().replaceScene(scene);
}

void PhoneDialogs::callbackTHAlertView(int tag, THAlertView_ButtonType button)
{
    if (tag == kPage) {
        // Emptied before the call, so `read` runs once and may itself open a page with a new
        // callback.
        if (auto read = std::exchange(read_, nullptr)) read();
    } else if (button == AlertButton::kOk) {
        leave_();
    }
}
