#pragma once

#include "host/SavedDocument.h"

// The one player that the local game server knows: everything that it remembers, as it goes over the wire.
class LocalAccount : public SavedDocument {
public:
    using SavedDocument::SavedDocument;
    Dictionary* user() const { return root()->dictionary("userInfo"); }  // null before the first login
};
