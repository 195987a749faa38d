/*
 * Translates the texts of a box record into numeric codes.
 */
#include "shop/boxes/THRandomBox.h"

RANDOMBOX_TYPE THRandomBox::currency(const std::string& letter, RANDOMBOX_TYPE otherwise)
{
    auto named = Coding::kLetter.decode(letter);
    return named ? Coding::kBox.encode(*named) : otherwise;
}

void THRandomBox::setRbBadge(const std::string& number)
{
    // An unknown or empty number falls back to badge 1.
    setBadge(number == "1" ? 3 : number == "2" ? 2 : number == "3" ? 4 : 1);
}

void THRandomBox::setGameType(const std::string& number)
{
    // Other texts leave the game as it was.
    if (number == "1" || number == "2" || number == "3") setGame(toInt(number));
}
