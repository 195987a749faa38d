/*
 * Adds an amount to a plate and refits its scale at each change of text.
 */
#include "hud/bars/CountLabel.h"

CountLabel* CountLabel::add(Node* plate, const Look& look)
{
    auto label = make<CountLabel>("0", TextStyle{Util::getDefaultFontName(), look.size});
    label->room_ = look.room;
    label->setColor(look.color);
    return place(plate, label, look.at, look.anchor, look.z);
}

void CountLabel::setString(const std::string& text)
{
    Label::setString(text);
    float width = getContentSize().width;
    // A width of 150 in a room of 120 gives 0.8; room_ 0 means no limit.
    setScale(room_ > 0 && width > room_ ? room_ / width : 1);
}
