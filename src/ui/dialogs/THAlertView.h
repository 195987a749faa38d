#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"
#include "ui/dialogs/ITHAlertView.h"

class TutorialArrow;

// The modal message box: OK, or OK and Cancel. Its listener hears the answer together with the alert's tag.
// Only one is shown in the town at a time: a new one takes the place of the others, which answer nothing.
class THAlertView : public ColorLayer {
public:
    // What nearly everybody needs: a message, and a question that the listener answers.
    static void notify(const std::string& text, ITHAlertView* listener = nullptr, int tag = kNoTag);
    // A message that says why something can't be done: one button, but the icon of a question.
    static void explain(const std::string& text, ITHAlertView* listener = nullptr, int tag = kNoTag,
                        int fontSize = -1);
    static void ask(const std::string& text, ITHAlertView* listener, int tag = kNoTag);
    static void ask(const std::string& text, Call<> yes, int tag = kNoTag);  // Cancel changes nothing
    // The same for a caller that may have to close it. Its icon is the one that belongs to its buttons.
    static Ref<THAlertView> showNew(THAlertView_Type type, const std::string& text, ITHAlertView* listener,
                                    int tag);

    using ColorLayer::init;
    bool initWithType(THAlertView_Type type, THAlertView_ICon_Type icon, const std::string& text,
                      ITHAlertView* listener);
    bool initWithType2(THAlertView_Type type, THAlertView_ICon_Type icon, const std::string& text,
                       ITHAlertView* listener, bool wide);
    bool initWithType3(THAlertView_Type type, THAlertView_ICon_Type icon, const std::string& text,
                       ITHAlertView* listener, int fontSize);  // -1: as usual

    void show();
    // On the screens that exist before the town does
    void showLoginError();
    void showPonaError() { showLoginError(); }
    void showNewProfileError();
    void showUpdateEssentialDialog();

    void DoOutOk();
    void DoOutCancel();
    void close();  // without an answer
    void setBGVisible(bool shown);
    THAlertView_Type getAlertViewType() const { return type_; }

    void setOpacity(int opacity) override;
    void draw() override {}  // its opacity is its panel's
    void registerWithTouchDispatcher() override;
    bool ccTouchBegan(Touch*) override { return true; }

private:
    void answer(THAlertView_ButtonType button);
    void addButtons();
    void rise();
    bool addToLogin();

    Weak<ITHAlertView> listener_;
    Call<> yes_;
    Weak<Menu> dimmer_;
    Weak<TutorialArrow> arrow_;
    THAlertView_Type type_ = 0;
    Ref<Node> panel_;
    int fontSize_ = -1;
    bool wide_ = false;
};
