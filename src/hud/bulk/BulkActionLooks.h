#pragma once

#include "data/codes/BulkActions.h"
#include "ui/kit/Kit.h"

// The pictures, texts (as keys) and sound of a bulk action.
struct BulkActionLook {
    AtOnce_Do_Type kind;
    const char* icon;
    const char* caption;
    const char* sound;
    const char* progressFrames;
    const char* progressCaption;
    const char* result;

    std::string iconPicture() const { return formatText("quick_iconAll_%s@2x.png", icon); }
};
const BulkActionLook& lookOfBulkAction(AtOnce_Do_Type kind);

// Adds the ribbon that promises extra experience, with its two captions.
void addBonusRibbon(Node* parent, AtOnce_Do_Type kind, Point at, Point captionAt, Point secondCaptionAt);
