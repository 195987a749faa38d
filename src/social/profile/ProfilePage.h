#pragma once

#include "data/Prelude.h"
#include "engine/scene/Layer.h"
#include "ui/kit/Spot.h"
#include "ui/lists/IScrollViewDelegate.h"

class MainPhoto;
class MyGuestBookSubView;
class TabBar;
class kdsAsyncUpdateScrollView;

// Base of the player's own profile page and a friend's page. The main photo and the counters are on the left.
// Beside them is either the profile tab, with six photos and a strip of players, or the guest book.
class ProfilePage : public Layer, public IScrollViewDelegate {
public:
    ProfilePage();
    ~ProfilePage() override;
    bool init() override;

    void addVisitors(Array* page);  // adds the next page of players to the strip
    void RequestUpdate() override;  // called when the player has pulled the strip past its end
    void guestBookTableUpdate();
    void addGuestBookList() { guestBookTableUpdate(); }

protected:
    struct Look {
        const char* title;
        const char* facesKey;  // member of the profile with the first page of the strip
        Rect strip;            // its width is subtracted from the background's width
        int stripTag;
        struct {
            float icon, caption, shade;
            float empty;  // left edge of the area in which the picture for an empty strip is centred
        } facesX;
        float captionWidth;
        float contentDelay;
        bool isOwn;
    };

    void build(const Look& look, const std::string& owner, PROFILE_TAB_TYPE tab);
    void keep(const Dictionary* profile);
    void showAge(const std::string& age);  // empty: the age is unknown
    void showSex(const std::string& sex);
    void AddThumbNail();
    void guestBookSelect();
    void setMenuTouch(bool enabled);
    Ref<Node> todayBalloon(const std::string& picture) const;
    float todayWidth() const;
    static constexpr Spot kTodayBalloon = fromTop(-22, 6), kTodayText = fromTop(56, 30);

    virtual void fillContent(Node* content) = 0;  // adds what only this subclass shows on the profile tab
    virtual Ref<Node> emptySlot(int slot) = 0;
    virtual void requestFaces(int page) = 0;
    virtual void tabChanged(PROFILE_TAB_TYPE) {}
    virtual void guestBookMade() {}
    virtual void doCloseButton() = 0;

    Ref<Dictionary> profile_;
    std::string owner_;
    Ref<Node> frame_;  // frame of the main photo
    Ref<MainPhoto> mainPhoto_;
    Ref<MyGuestBookSubView> guestBook_;  // null until the player opens the guest book tab

private:
    void addFrame();
    void addOwner();
    void selectTab(int tab);
    void showTab();
    Ref<Node> makeContainer() const;
    void MakeContent();
    void MakeGuestBook();

    void loadPhoto(int slot, const Dictionary* photo);
    Ref<Node> filledSlot(int slot, Sprite* picture, bool isMain);
    void putSlot(int slot, Ref<Node> button);
    void openPhoto(int slot);
    int getSelectedindexSequence(int slot) const;

    void addStrip(Point start, bool hasMore);

    Look look_{};
    float borderTop_ = 0;
    PROFILE_TAB_TYPE tab_ = 0;
    bool touchable_ = true;
    Weak<TabBar> tabs_;
    Ref<Node> content_, guestBookTab_;  // stay in memory while the other tab is shown
    Weak<Node> age_, sex_, downloads_, stripShade_;
    Weak<kdsAsyncUpdateScrollView> strip_;
    Ref<Array> faces_;
};
