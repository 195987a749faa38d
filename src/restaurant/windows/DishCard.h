#pragma once

#include "ui/parts/Card.h"

class CookingItem;
class Dish;

// What the card of a recipe and the card of a dish on the stove share.
class DishCard : public Card {
public:
    static constexpr int kPitch = 302;

protected:
    void addBack();
    Sprite* addDish(const Dish& dish, bool grey = false);  // its picture, name, step and stars
    Node* back() const { return background_.get(); }
};

// --- Also used by the cook dialog
Sprite* addDishPicture(Node* parent, const Dish& dish, Spot top, bool grey = false);
void addStars(Node* parent, const Dish& dish, Spot top);
int64_t secondsLeft(const CookingItem& cook);  // below 0 once it is done
std::string cookTimeText(int64_t seconds);     // below a day

Ref<Dictionary> orderOf(const MapObj& item, Currency currency);  // what buys a recipe or an ingredient
void leaveRestaurant();  // closes the dialog and the window, so that another can take their place
// Asks the player whether to pay this cash, or offers the cash shop.
void askToPayCash(int price, Call<> pay, int questionTag, int shortTag);
void askToFinish(CookingItem* cook, int price);
