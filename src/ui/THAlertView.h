/*
 * A ColorLayer with one plain init and three that take a type, an icon, a text and a listener;
 * none of them stores these in the class, which has no fields of its own.
 */
#pragma once

#include "data/Prelude.h"
#include "engine/Layer.h"
#include "ui/ITHAlertView.h"

// The modal message box: OK, or OK and Cancel.
class THAlertView : public ColorLayer {
public:
    // Goes straight to the base class and involves no type, text or listener.
    bool init() override { return ColorLayer::init(); }
    bool initWithType(THAlertView_Type /*type*/, THAlertView_ICon_Type /*icon*/, const std::string& /*text*/,
                      ITHAlertView* /*listener*/)
    {
        NOT_BUILT();
        // For a bool the empty braces mean false, here and in the two variants below.
        return {};
    }
    bool initWithType2(THAlertView_Type /*type*/, THAlertView_ICon_Type /*icon*/, const std::string& /*text*/,
                       ITHAlertView* /*listener*/, bool /*wide*/)
    {
        NOT_BUILT();
        return {};
    }
    bool initWithType3(THAlertView_Type /*type*/, THAlertView_ICon_Type /*icon*/, const std::string& /*text*/,
                       ITHAlertView* /*listener*/, int /*fontSize*/)
    {
        NOT_BUILT();
        return {};
    }
    void show() { NOT_BUILT(); }
    void showLoginError() { NOT_BUILT(); }
    void showNewProfileError() { NOT_BUILT(); }
    void showPonaError() { NOT_BUILT(); }
    void showUpdateEssentialDialog() { NOT_BUILT(); }
    void DoOutOk() { NOT_BUILT(); }
    void DoOutCancel() { NOT_BUILT(); }
    void close() { NOT_BUILT(); }
    void setBGVisible(bool /*shown*/) { NOT_BUILT(); }
    THAlertView_Type getAlertViewType() const
    {
        NOT_BUILT();
        // The empty braces give the enum's zero value, not a type remembered from an earlier call.
        return {};
    }
};
