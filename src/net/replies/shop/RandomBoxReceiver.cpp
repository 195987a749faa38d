/*
 * Applies successful replies about random boxes and packages. The act of the request picks the
 * handler: lists go into the data manager before the window that shows them opens, and bought
 * contents are either opened as boxes or summed up on one card. New lists are stored even when
 * mayOpenWindow() forbids opening a window.
 */
#include "net/replies/shop/RandomBoxReceiver.h"

#include "data/codes/BoxCodes.h"
#include "data/codes/RewardLetters.h"
#include "data/codes/ShopCodes.h"
#include "data/store/DataManager.h"
#include "data/util/Items.h"
#include "net/replies/Reply.h"
#include "net/replies/shop/BoxList.h"
#include "ui/screens/UIManager.h"

void RandomBoxReceiver::applySuccess()
{
    const std::string& act = getAct();
    if (act == "getrandomboxlist2")
        showBoxes();
    else if (act == "buyrandombox2")
        BoxList::open(data()->array("reward"));
    else if (act == "getpkgboxlist")
        showPackages();
    else if (act == "buypkgbox")
        packageBought();
}

void RandomBoxReceiver::showBoxes()
{
    // Without a list, the stored boxes stay as they are and no window opens.
    auto* list = data()->array("rndShopList");
    if (!list) return;
    auto* store = dataManager();
    auto* screens = uiManager();
    store->clearRandomBoxList();
    auto boxes = BoxList::read(list, BoxList::Kind::RandomBox);
    store->setRandomBoxList(boxes);
    if (mayOpenWindow() && !screens->getRandomBoxOpeningView()) screens->openRandomBox();
}

void RandomBoxReceiver::showPackages()
{
    auto* store = dataManager();
    auto* screens = uiManager();
    if (auto* list = data()->array("pkgShopList")) {
        auto packages = BoxList::read(list, BoxList::Kind::Package);
        store->setPackageBoxList(packages);
    }
    // A player on the tickets tab is moved to the packages, with all of them shown and the scroll
    // position reset. Any other selected tab is kept.
    if (screens->getSelectedRandomBoxTabType() == BoxTab::kTickets) {
        screens->setSelectedRandomBoxTabType(BoxTab::kPackages);
        screens->setSelectedMultiBoxShopTabType(PackageTab::kAll);
        store->setScrollBarPosition(ScrollMemory::kPackages, {});
    }
    if (mayOpenWindow()) screens->openRandomBox();
}

void RandomBoxReceiver::packageBought()
{
    // Both flags feed the card's code below: only products give "P", products with something else
    // "EP", and no product at all "E".
    bool hasGoods = false, hasOthers = false;
    for (auto& reward : all<Dictionary>(data()->array("reward"))) {
        (reward->text("objType") == RewardLetter::kProduct ? hasGoods : hasOthers) = true;
        // A reward with a panel of its own is given by that panel.
        if (reward->text("store") == "S" && reward->get<String>("view") && reward->text("view") != "Y") {
            BoxList::receive(reward);
        }
    }
    // The rewards above are received in any case. Only the window and the card depend on the town.
    if (!isSameTown()) return;
    auto* screens = uiManager();
    if (mayOpenWindow()) screens->openRandomBox();
    auto package = make<Dictionary>();
    package->set("objID", formatText("%d", packageId_));
    package->set("name", packageName_);
    // The card says where the contents lie now, which can be two places.
    package->set("rewType", !hasGoods ? "E" : hasOthers ? "EP" : "P");
    screens->showPackageGetItem(package);
}
