/*
 * Sets up the window's frame and connects its two shades to whatever list is shown. initFrame()
 * has to succeed first, because it creates the shades that addPlayerRows() and shade() use. A
 * subclass that builds its own list calls shade() itself.
 */
#include "ui/parts/PlayerListView.h"

#include "ui/kit/Kit.h"
#include "ui/kit/TouchPriority.h"
#include "ui/lists/kdsAsyncScrollView.h"

bool PlayerListView::initFrame(const std::string& title, Call<> close)
{
    constexpr int kShadeZ = 7, kCloseZ = 1000;
    if (!ModalView::init("invite_bg@2x.png")) return false;
    panel()->setPosition(fromMiddle(0, -24).on(this));
    place(panel(), title, fromTop(0, 25), Anchor::kBottomLeft);
    addCloseButton(
        panel(), this, fromTop(772, -60), [close] { close(); }, Anchor::kTopLeft, kCloseZ);
    const float width = panel()->getContentSize().width - 45;
    topShade_ = addShade(panel(), "invite_mask_T@2x.png", fromTop(16, 29), width, kShadeZ);
    bottomShade_ = addShade(panel(), "invite_mask_B@2x.png", {16, 21}, width, kShadeZ);
    return true;
}

kdsAsyncScrollView* PlayerListView::addPlayerRows(Node* parent, Ref<Array> records, int cellKind, Point start)
{
    kdsAsyncScrollView* list = nullptr;
    if (records && !records->empty()) {
        list = addList<kdsAsyncScrollView>(parent, {21, 22, 840, 470}, 0, records, cellKind,
                                           E_SCROLL_DIR::Vertical, true, TouchPriority::kWindow, start);
    }
    // Also called with null, so that an empty window shows no shades left over from an earlier
    // list.
    shade(list);
    return list;
}

void PlayerListView::shade(ListView* list)
{
    // Both start hidden; setShades() then hands them to the list.
    topShade_->setVisible(false);
    bottomShade_->setVisible(false);
    if (!list) return;
    // The top shade follows the height of the list: for a height of 470 it stands at 451.
    topShade_->setPositionY(list->getContentSize().height - 19);
    list->setShades(topShade_, bottomShade_);
}
