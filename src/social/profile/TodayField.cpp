/*
 * Creates text fields and keeps the counter beside the greeting in step with its text. show()
 * updates the counter itself; after typing, showRest() has to be called.
 */
#include "social/profile/TodayField.h"

#include "data/store/DataManager.h"
#include "game/bridge/NativeBridge.h"

int typedLength(const std::string& text) { return tovakIntCallbackJNISS("get_string_length", text); }

TextField* addTextField(Node* button, const char* placeholder, Spot at, const LabelStyle& look, int longest,
                        Point anchor)
{
    auto field = make<TextField>(dataManager()->getDefineString(placeholder),
                                 TextStyle{Util::getDefaultFontName(), look.size, {look.width, 0}});
    field->setCharacterLimit(longest);
    field->setTextColor(look.color);
    return place(button, field, at, anchor, 1);
}

void TodayField::show(const std::string& text)
{
    if (!field) return;
    field->setText(plainQuotes(text));
    showRest();
}

// Needs both field and count to be set. A text of 12 characters shows 60 - 12 = 48.
void TodayField::showRest() { count->setString(std::to_string(kLongest - typedLength(field->getText()))); }
