#pragma once

#include "ui/parts/Card.h"

class CookingItem;
class Dish;

// Base of the card of a recipe and the card of a dish that is being cooked.
class DishCard : public Card {
public:
    static constexpr int kPitch = 302;

protected:
    void addBack();
    Sprite* addDish(const Dish& dish, bool grey = false);  // adds the dish's picture, name, step and stars
    Node* back() const { return background_.get(); }
};

// --- Also used by the cook dialog
Sprite* addDishPicture(Node* parent, const Dish& dish, Spot top, bool grey = false);
void addStars(Node* parent, const Dish& dish, Spot top);
int64_t secondsLeft(const CookingItem& cook);  // negative when the dish is done
std::string cookTimeText(int64_t seconds);     // for times below a day

// The data of the request that buys a recipe or an ingredient.
Ref<Dictionary> orderOf(const MapObj& item, Currency currency);
void leaveRestaurant();  // closes the cook dialog and the restaurant, to make room for another window
// Asks whether the player wants to pay the price in cash. A player without enough cash is offered the cash
// shop.
void askToPayCash(int price, Call<> pay, int questionTag, int shortTag);
void askToFinish(CookingItem* cook, int price);
