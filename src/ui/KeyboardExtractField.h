/*
 * A Layer that stores neither its delegate nor the text and limit; its three-argument init returns
 * what Layer::init gives.
 */
#pragma once

#include "data/Prelude.h"
#include "engine/Layer.h"

class IKeyboarddelegate;

// The full-screen text entry.
class KeyboardExtractField : public Layer {
public:
    explicit KeyboardExtractField(IKeyboarddelegate*, int = 0) {}
    using Layer::init;
    bool init(const std::string& /*text*/, int /*limit*/, int)
    {
        NOT_BUILT();
        return Layer::init();
    }
};
