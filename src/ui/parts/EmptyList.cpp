/*
 * Builds the note for an empty list, with the sentence attached to the picture so that both move
 * and vanish together.
 */
#include "ui/parts/EmptyList.h"

#include "ui/kit/Kit.h"

Node* addEmptyNote(Node* parent, const char* picture, const std::string& text, Spot middle)
{
    constexpr float kTextHeight = 60, kGap = 10;
    // Raising the picture by 30 centres it together with 60 of text.
    middle.offset.y += kTextHeight / 2;
    Node* note = place(parent, pictureOrBlank(picture), middle, Anchor::kMiddle);
    addLabel(note, text, {Anchor::kBottom, {0, -kGap}}, {.size = 24, .width = 600, .align = Align::Centre},
             Anchor::kTop);
    return note;
}

void showEmptyList(Node* page, const char* text)
{
    addEmptyNote(page, "Shop_Build_def@2x.png", localeText(text), {Anchor::kBottom, {0, 230}});
}
