/*
 * Fills a market listing from the server's record and handles its PIN. The PIN is kept scrambled:
 * an entered one is scrambled for the comparison, and the stored one goes through the same
 * function to be shown.
 */
#include "house/MarketItemdata.h"

#include "data/DataManager.h"
#include "data/Encoding.h"

MarketItemdata::MarketItemdata(const Dictionary* listing)
{
    if (!listing) return;
    setMkid(listing->integer("mkid"));
    setPanel(listing->integer("panel"));
    std::string state = listing->text("state");
    // "C" becomes 1 and "S" 2; any other text counts as 0, still on sale.
    setState(state == "C" ? 1 : state == "S" ? 2 : 0);
    setObjSeq(listing->integer("objSeq"));
    setQty(listing->integer("qty"));
    setRatio(listing->integer("ratio"));
    setPrice(listing->integer("price"));
    setProfit(listing->integer("profit"));
    setFee(listing->integer("fee"));
    setDepsit(listing->integer("deposit"));
    setUID(listing->integer("uid"));
    if (listing->has("pass")) pass_ = listing->integer("pass");
    secret_ = listing->boolean("secret");
    if (auto* invited = listing->array("invite")) setInvite(invited->copy());
}

bool MarketItemdata::passwordMatching(int pin) const { return !secret_ || pass_ == getScramblePass(pin); }

std::string MarketItemdata::getDecryptPassword() const
{
    if (!secret_ || !DataManager::shareInstance()->isMyTown()) return {};
    return format("%04d", getScramblePass(pass_));
}
