/*
 * Builds one task of a quest from a reply, keeps the objects that count for it, and finds the
 * picture that stands for it. The object ids are held twice, as texts for callers and as numbers
 * for searches, and both lists grow in the same step. The picture follows from the task code:
 * first a fixed table, then the link id or the first object id.
 */
#include "quest/model/THArticle.h"

#include "data/codes/ActionCodes.h"
#include "data/records/MapObj.h"
#include "data/util/Util.h"
#include "ui/kit/Kit.h"
#include "ui/parts/ItemPictures.h"

namespace {

// The second part is the middle of a file name. This table is searched before the switch in
// getRequireItemImage(), so a code listed here never reaches a case there.
constexpr std::pair<ARTICLE_CODE, const char*> kPictures[] = {
    {acVisitFriend, "Friends"},
    {acTakeScreenshot, "Photo"},
    {acOpenTradeShop, "Trade"},
    {acClean, "Clean"},
    {acExpandTown, "Expand"},
    {acUpgradeHouse, "Upgrade"},
    {acSetPhoto, "Newpic"},
    {acWriteGreeting, "Todayment"},
    {acAddFriend, "InviteFriends"},
    {acCollectHeart, "Getheart"},
    {acReviveCrop, "Revive"},
    {acVisitNeighbour, "Irvin"},
    {acReachEco, "Cloverfull"},
    {acOpenLink, "Link"},
    {acListItem, "SelfMarket"},
    {acListAmount, "SelfMarket"},
    {acBuyFromFriend, "SelfMarket"},
    {acBuyAmountFromFriend, "SelfMarket"},
    {acOpenCoupons, "CouponExp"},
    {acOpenRandomBoxes, "Ranbox"},
    {acBuyFromMarket, "SelfMarketList"},
    {acBuyAmountFromMarket, "SelfMarketList"},
};

Ref<Sprite> wantedPicture(int id)
{
    Ref<MapObj> object = MapObj::mapObjWithID(id);
    if (!object || !object->parseOK()) return {};
    // Goods without a picture of their own have the resource id 0, which is the picture of the crop field.
    if (object->isProduct() && object->getRes_id() == 0) return goodsPicture(id);
    // An object whose resource id has no shop picture falls back to the goods picture of its own
    // id.
    Ref<Sprite> shown = shopPicture(object->getRes_id());
    return shown ? shown : goodsPicture(id);
}

}  // namespace

Ref<THArticle> THArticle::fromReply(int quest, const Dictionary* source)
{
    // Only the presence of these members as texts is checked, not their content. A missing one
    // gives null, which THQuest::addArticle() ignores.
    for (auto* key : {"no", "req", "objSeq", "passCash"}) {
        if (!source->get<String>(key)) return {};
    }
    auto article = make<THArticle>(quest);
    article->setArticleNo(source->integer("no"));
    article->setTitle(source->text("title"));
    article->setCode(source->integer("req"));
    Ref<Array> ids = Util::DodelimiterValue(source->text("objSeq"), ',');
    article->addItemToObjectIds(ids);
    article->setReqCount(source->integer("cnt"));
    article->setUsrCount(source->integer("userCnt"));
    article->setPassCash(source->integer("passCash"));
    article->setLinkId(source->text("linkShopId"));
    return article;
}

void THArticle::addItemToObjectIds(const Array* ids)
{
    if (!ids) return;
    for (auto& id : ids->snapshot()) {  // a copy, as `ids` may be the list that grows here
        // Skipping the entry before both additions keeps the two lists in step.
        if (!as<String>(id)) continue;
        objectIds_->add(textOf(id));
        ids_.push_back(toInt(textOf(id)));
    }
}

bool THArticle::containObjectId(int id) const { return std::ranges::find(ids_, id) != ids_.end(); }

float THArticle::getProgress() const
{
    // A task that requires nothing would divide by zero, so its share is 0. The casts keep the
    // fraction: 3 of 4 gives 0.75.
    return getReqCount() == 0 ? 0 : static_cast<float>(getUsrCount()) / static_cast<float>(getReqCount());
}

Ref<Sprite> THArticle::getRequireItemImage() const
{
    auto own = std::ranges::find(kPictures, getCode(), &std::pair<ARTICLE_CODE, const char*>::first);
    if (own != std::end(kPictures)) return picture(formatText("questDetail_subType_%s@2x.png", own->second));
    switch (getCode()) {
        case acSellItem:
        case acSow:
        case acHarvest:
            return productPicture(getFirstObjectId());
        case acBuyObjectType:
        case acInstallObjectType:
            // For these codes the link id is read as the number of an object.
            return shopPicture(toInt(getLinkId()));
        case acUnlockRecipe:
        case acStartCooking:
        case acCollectDish:
        case acImproveRecipe:
            return assetPicture("%d@2x.png", toInt(getLinkId()));
        default:
            return wantedPicture(getFirstObjectId());
    }
}
