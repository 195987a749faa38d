#pragma once

#include <functional>

#include "ui/dialogs/ITHAlertView.h"
#include "ui/dialogs/THAlertView.h"

// Dialogs that the phone itself would show over the game, drawn in the game's style.
class PhoneDialogs : public engine::Object, public ITHAlertView {
public:
    void askToLeave(std::function<void()> leave);  // closes the question if it is open already
    // An empty text closes the page. `read` is called when the player closes the page, not when the page is
    // removed with its scene.
    void showPage(const std::string& text, std::function<void()> read = {});
    // The title picture, for a page that the player must read before the game starts.
    static void showTitle();
    bool showsPage() const { return page_ && page_->isRunning(); }

    void callbackTHAlertView(int tag, THAlertView_ButtonType button) override;

private:
    static Weak<THAlertView> open(THAlertView_Type type, const std::string& text, ITHAlertView* listener);

    std::function<void()> leave_, read_;
    Weak<THAlertView> question_, page_;
};
