#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"
#include "ui/dialogs/ITHAlertView.h"
#include "ui/kit/BackKeyPanel.h"

class TutorialArrow;

// The modal message box, with OK or with OK and Cancel. Its listener gets the pressed button and the alert's
// tag. The town shows one alert at a time: a new alert removes the old ones, whose listeners aren't called.
class THAlertView : public ColorLayer, public BackKeyPanel {
public:
    void backKey() override;  // answers with the only button, or with Cancel

    // The two usual kinds: notify shows a message, ask a question for the listener.
    static void notify(const std::string& text, ITHAlertView* listener = nullptr, int tag = kNoTag);
    // Says why something can't be done. Has one button, but the icon of a question.
    static void explain(const std::string& text, ITHAlertView* listener = nullptr, int tag = kNoTag,
                        int fontSize = -1);
    static void ask(const std::string& text, ITHAlertView* listener, int tag = kNoTag);
    // Calls `yes` after OK; Cancel only closes.
    static void ask(const std::string& text, Call<> yes, int tag = kNoTag);
    // Returns the alert, for callers that may have to close it. Its icon depends on `type`.
    static Ref<THAlertView> showNew(THAlertView_Type type, const std::string& text, ITHAlertView* listener,
                                    int tag);

    using ColorLayer::init;
    bool initWithType(THAlertView_Type type, THAlertView_ICon_Type icon, const std::string& text,
                      ITHAlertView* listener);
    bool initWithType2(THAlertView_Type type, THAlertView_ICon_Type icon, const std::string& text,
                       ITHAlertView* listener, bool wide);
    bool initWithType3(THAlertView_Type type, THAlertView_ICon_Type icon, const std::string& text,
                       ITHAlertView* listener, int fontSize);  // fontSize −1: the usual size

    void show();
    void showOverAll(int z);  // in the running scene, also over the guide's messages
    // --- For the screens before the town is loaded
    void showLoginError();
    void showPonaError() { showLoginError(); }
    void showNewProfileError();
    void showUpdateEssentialDialog();

    void DoOutOk();
    void DoOutCancel();
    void close();  // closes without calling the listener
    void setBGVisible(bool shown);
    THAlertView_Type getAlertViewType() const { return type_; }

    void setOpacity(int opacity) override;
    void draw() override {}  // draws no background; the opacity is passed to the panel
    void registerWithTouchDispatcher() override;
    bool ccTouchBegan(Touch*) override { return true; }

private:
    void answer(THAlertView_ButtonType button);
    void addButtons();
    void rise();
    bool addToLogin();

    Weak<ITHAlertView> listener_;
    Call<> yes_;
    Ref<Object> card_;  // the card that asks; a reply may take it off its list before the answer
    Weak<Menu> dimmer_;
    Weak<TutorialArrow> arrow_;
    THAlertView_Type type_ = 0;
    Ref<Node> panel_;
    int fontSize_ = -1;
    bool wide_ = false;
};
