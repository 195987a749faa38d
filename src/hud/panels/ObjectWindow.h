#pragma once

#include "ui/kit/BackKeyPanel.h"
#include "ui/kit/ModalView.h"

class MapObj;
class THAlertView;
class TillhavenObject;

// A window about one placed object. The object creates the window and holds it until it has closed.
class ObjectWindow : public ModalView, public BackKeyPanel {
public:
    ~ObjectWindow() override;
    bool init() override { return true; }  // the window is built later, when its object is known
    void show();
    virtual void doClose();
    void backKey() override { doClose(); }

protected:
    static constexpr int kContentZ = 10;

    explicit ObjectWindow(int layerTag);
    void build(TillhavenObject* object, const std::string& panelPicture);
    void addClose(Spot at, Point anchor);
    virtual void removeView();
    void leaveObject(void (TillhavenObject::*drop)(), bool townTouchable = true);

    TillhavenObject* object() const { return object_; }
    // The object's record; when the object is gone, the one with which the window opened.
    MapObj* record() const;
    bool isClosing() const { return closing_; }

    Weak<THAlertView> alert_;  // an alert that closes with the window

private:
    int layerTag_;
    Weak<TillhavenObject> object_;
    Ref<MapObj> firstRecord_;
    bool closing_ = false;
};
