/*
 * Shows the player's messages in a table and replaces the table when they change. init() makes the
 * window, the empty note, the shades and a menu with the close button, then calls addTable(),
 * which msgCenterTableUpdate() uses again after removing the old table. The table controller turns
 * entries into rows and may add one for more messages at the end.
 */
#include "social/messages/MessageCenterView.h"

#include "data/codes/ShopCodes.h"
#include "data/codes/SocialCodes.h"
#include "data/store/DataManager.h"
#include "social/messages/msgCenterScrollItem.h"
#include "social/messages/zqTableViewController.h"
#include "ui/parts/EmptyList.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr int kPageSize = 15, kShadeZ = 1000, kCloseZ = 2000;

// An item without a handler. In the menu above the table it takes the taps on its area, so that
// they don't reach the rows beneath.
Ref<MenuItem> blocker(Node* panel, Spot at, Point anchor, Size size)
{
    auto item = make<MenuItem>();
    item->setContentSize(size);
    item->setAnchorPoint(anchor);
    item->setPosition(at.on(panel));
    return item;
}

class msgCenterTableViewController : public zqTableViewController {
    Ref<zqScrollItem> getSelectedItem(Object* item, int index) override
    {
        auto* message = as<Dictionary>(item);
        if (!message) return {};
        auto cell = make<msgCenterScrollItem>();
        // The flag is false for the last message: with 15 items, at index 14.
        cell->setMsgInfo(message, index + 1 < items()->count());
        return cell;
    }

    Ref<zqScrollItem> getLastItem() override
    {
        const int count = items() ? items()->count() : 0;
        // The extra row needs a full last page and more data to fetch, so 30 messages can have it
        // and 31 can't. 0 is tested separately, as it is a multiple of 15 too.
        if (count == 0 || count % kPageSize != 0 || !dataManager()->getMsgGetDataNext(MessageList::kCentre))
            return {};
        auto cell = make<msgCenterScrollItem>();
        cell->showMoreMessage();
        return cell;
    }
};

}  // namespace

bool MessageCenterView::init()
{
    if (!ModalView::init("msgCenter_bg@2x.png")) return false;
    // Reset here and not in addTable(), so that an update of the table doesn't clear the stored
    // position.
    dataManager()->setScrollBarPosition(ScrollMemory::kMessages, {});
    // Hides the default dimmer, as this window darkens the town by exactly half
    getChildren().front()->setOpacity(0);
    addChild(make<ColorLayer>(kBlack, 128, getContentSize()), -1);
    panel()->setPosition(fromMiddle(4, -21).on(this));
    place(panel(), "msgCenter_title@2x.png", fromTop(26, -42));
    emptyPicture_ =
        addEmptyNote(panel(), "msgCenter_lableDef@2x.png", localeText(Text::kNoMail), fromMiddle(0, 0));
    const float shadeWidth = panel()->getContentSize().width - 75;
    topShade_ = addShade(panel(), "msgCenter_mask_T@2x.png", fromTop(30, 86), shadeWidth, kShadeZ);
    bottomShade_ = addShade(panel(), "msgCenter_mask_B@2x.png", {30, 22}, shadeWidth, kShadeZ);

    // The window is closed when the slide has ended, as closing it at once would cut the movement
    // short.
    auto close = [this] { slideOut(Side::Below, [] { uiManager()->closeMessageCenterView(); }); };
    auto items =
        makeButtons(panel(), this, {{"msgCenter_btnClose", fromTop(812, 42), close, Anchor::kBottomLeft}});
    items.push_back(blocker(panel(), fromTop(612, 42), Anchor::kBottomLeft, {200, 100}));
    items.push_back(blocker(panel(), {612, 42}, Anchor::kTopLeft, {400, 100}));
    // This menu and the empty note must exist before addTable(), which uses both.
    overTable_ = make<Menu>(std::move(items));
    addTable();
    slideIn(Side::Above);
    return true;
}

void MessageCenterView::addTable()
{
    const Size size = panel()->getContentSize();
    auto table = make<msgCenterTableViewController>();
    table->layerWithLayers(dataManager()->getMsgDataList(MessageList::kCentre),
                           {.view = {8, 26, size.width - 24, size.height - 73},
                            .firstCell = {{30, size.height - 134}, msgCenterScrollItem::kSize},
                            .gap = 8,
                            .barFades = false},
                           ScrollMemory::kMessages);
    emptyPicture_->setVisible(table->isEmpty());
    panel()->addChild(table);
    table_ = table;
    // The menu is added after the table, so that it gets touches before the table's rows.
    overTable_->removeFromParent(false);
    panel()->addChild(overTable_, kCloseZ);
}

void MessageCenterView::msgCenterTableUpdate()
{
    // addTable() makes a new table from the current messages and puts the menu above it again.
    table_->removeFromParent();
    addTable();
    uiManager()->reOrderNpcView();
}

void MessageCenterView::visit()
{
    // Set before ModalView::visit() draws the shades, so that they match the scroll position in
    // the same frame.
    if (table_) {
        topShade_->setVisible(table_->hasMoreBefore());
        bottomShade_->setVisible(table_->hasMoreBehind());
    }
    ModalView::visit();
}
