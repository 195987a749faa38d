#pragma once

#include <functional>

#include "ui/dialogs/ITHAlertView.h"
#include "ui/dialogs/THAlertView.h"

// What the phone itself would show over the game, in the game's own style.
class PhoneDialogs : public engine::Object, public ITHAlertView {
public:
    void askToLeave(std::function<void()> leave);  // asked again: the question goes
    // "": closes it. `read` is called when the player has closed it, and not when it went with its scene.
    void showPage(const std::string& text, std::function<void()> read = {});
    bool showsPage() const { return page_ && page_->isRunning(); }

    void callbackTHAlertView(int tag, THAlertView_ButtonType button) override;

private:
    static Weak<THAlertView> open(THAlertView_Type type, const std::string& text, ITHAlertView* listener);

    std::function<void()> leave_, read_;
    Weak<THAlertView> question_, page_;
};
