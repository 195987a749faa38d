#include "quest/model/THArticle.h"

#include "data/records/MapObj.h"
#include "data/util/Util.h"
#include "ui/kit/Kit.h"
#include "ui/parts/ItemPictures.h"

namespace {

constexpr std::pair<ARTICLE_CODE, const char*> kPictures[] = {
    {3, "Friends"},     {9, "Clean"},       {12, "Expand"},         {14, "Upgrade"},
    {22, "Newpic"},     {23, "Todayment"},  {24, "InviteFriends"},  {25, "Getheart"},
    {26, "Revive"},     {28, "Irvin"},      {29, "Cloverfull"},     {30, "Link"},
    {31, "SelfMarket"}, {32, "SelfMarket"}, {33, "SelfMarket"},     {34, "SelfMarket"},
    {35, "CouponExp"},  {36, "Ranbox"},     {41, "SelfMarketList"}, {42, "SelfMarketList"},
};

Ref<Sprite> wantedPicture(int id)
{
    Ref<MapObj> object = MapObj::mapObjWithID(id);
    if (!object || !object->parseOK()) return {};
    Ref<Sprite> shown = shopPicture(object->getRes_id());
    return shown ? shown : goodsPicture(id);
}

}  // namespace

Ref<THArticle> THArticle::fromReply(int quest, const Dictionary* source)
{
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
    for (auto& id : ids->snapshot()) {  // it may be the list that grows
        if (!as<String>(id)) continue;
        objectIds_->add(textOf(id));
        ids_.push_back(toInt(textOf(id)));
    }
}

bool THArticle::containObjectId(int id) const { return std::ranges::find(ids_, id) != ids_.end(); }

float THArticle::getProgress() const
{
    return getReqCount() == 0 ? 0 : static_cast<float>(getUsrCount()) / static_cast<float>(getReqCount());
}

Ref<Sprite> THArticle::getRequireItemImage() const
{
    auto own = std::ranges::find(kPictures, getCode(), &std::pair<ARTICLE_CODE, const char*>::first);
    if (own != std::end(kPictures)) return picture(format("questDetail_subType_%s@2x.png", own->second));
    switch (getCode()) {
        case 4:
        case 10:
        case 11:
            return productPicture(getFirstObjectId());
        case 13:
        case 16:
            return shopPicture(toInt(getLinkId()));
        case 37:
        case 38:
        case 39:
        case 40:
            return assetPicture("%d@2x.png", toInt(getLinkId()));
        default:
            return wantedPicture(getFirstObjectId());
    }
}
