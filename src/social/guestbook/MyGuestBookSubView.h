#pragma once

#include "engine/scene/Label.h"
#include "ui/dialogs/ITHAlertView.h"
#include "ui/kit/IKeyboarddelegate.h"
#include "ui/lists/kdsUpdateScrollView.h"

// The list of a guest book's entries. It requests the next page when it is scrolled past its end.
class DiaryUpdateScrollView : public kdsUpdateScrollView {
    FIELD(float, LastScroll, 0);  // length of the list when it last requested a page

public:
    void RequestUpdate() override;
};

// The guest book that the data store contains, with the pinned notice, the entries and the buttons for
// writing.
class MyGuestBookSubView : public Node, public IKeyboarddelegate, public ITHAlertView {
public:
    void setData(const std::string& owner);  // rebuilds the guest book
    void updateSecretBadge(int count) { setWriteBtn(count); }
    Label* getBadgeCount() const
    {
        return badgeCount_.get();
    }  // shows how many secret entries the player can still write; may be null
    void setBadgeCount(Label* label) { badgeCount_ = label; }

    void KeyboardReturn(Label* text) override;
    void keyboardCancel() override { writesSecret_ = false; }
    std::string textPurpose() const override
    {
        return (writesSecret_ ? "secret for " : "entry for ") + owner_;
    }
    void callbackTHAlertView(int tag, THAlertView_ButtonType button) override;

private:
    float AddNotice(const Dictionary* notice);  // returns the height that is left for the list
    void setWriteBtn(int secretsLeft);
    void addSecretButton(Point bottomRight, int secretsLeft);
    bool isOwnBook() const;

    void openEntry(bool secret);
    void writeDiary() { openEntry(false); }
    void writeSecretDiary() { openEntry(true); }
    void DeleteNotice();
    void DelDiaryAll();
    void cannotWriteSecretDiaryByNotPair();
    void cannotWriteSecretDiaryByCountLimted();

    std::string owner_, noticeId_;
    float width_ = 0;
    bool writesSecret_ = false;
    Weak<Node> book_, buttons_;
    Weak<Label> badgeCount_;
    Weak<DiaryUpdateScrollView> list_;
};
