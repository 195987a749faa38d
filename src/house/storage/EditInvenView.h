#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"
#include "ui/dialogs/ITHAlertView.h"

// The panel that moves all placed objects of one kind into the storage at once.
class EditInvenView : public Layer, public ITHAlertView {
public:
    using Layer::init;
    bool init(int mode);  // `mode` is a StoreAll
    void callbackTHAlertView(int kind, THAlertView_ButtonType button) override;

private:
    void ask(int kind, const char* name);

    bool production_ = false;
};
