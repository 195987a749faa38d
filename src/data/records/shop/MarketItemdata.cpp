/*
 * Fills a market listing from the server's dictionary and handles its pin. The pin is kept in
 * scrambled form: passwordMatching scrambles the typed pin before comparing, and
 * getDecryptPassword applies the same function to the stored form, so that function has to be its
 * own inverse.
 */
#include "data/records/shop/MarketItemdata.h"

#include "data/store/DataManager.h"
#include "data/text/Encoding.h"

MarketItemdata::MarketItemdata(const Dictionary* listing)
{
    if (!listing) return;
    id_ = listing->integer("mkid");
    slot_ = listing->integer("panel");
    std::string state = listing->text("state");
    // Letters other than "C" and "S" count as on sale.
    state_ = state == "C" ? Cancelled : state == "S" ? Sold : OnSale;
    objectId_ = listing->integer("objSeq");
    quantity_ = listing->integer("qty");
    ratio_ = listing->integer("ratio");
    price_ = listing->integer("price");
    profit_ = listing->integer("profit");
    fee_ = listing->integer("fee");
    deposit_ = listing->integer("deposit");
    seller_ = listing->integer64("uid");
    if (listing->has("pass")) password_ = listing->integer("pass");
    secret_ = listing->boolean("secret");
    if (auto* invited = listing->array("invite")) invited_ = invited->copy();
}

MarketItemdata::~MarketItemdata() = default;

bool MarketItemdata::passwordMatching(int pin) const { return !secret_ || password_ == getScramblePass(pin); }

std::string MarketItemdata::getDecryptPassword() const
{
    if (!secret_ || !dataManager()->isMyTown()) return {};
    return formatText("%04d", getScramblePass(password_));
}
