#pragma once

#include "ui/kit/ModalView.h"

class MapObj;
class THAlertView;
class TillhavenObject;

// A window about one placed object. The object makes it, keeps it, and drops it when it has closed.
class ObjectWindow : public ModalView {
public:
    ~ObjectWindow() override;
    bool init() override { return true; }  // it is built once its object is known
    void show();
    virtual void doClose();

protected:
    static constexpr int kContentZ = 10;

    explicit ObjectWindow(int layerTag);
    void build(TillhavenObject* object, const std::string& panelPicture);
    void addClose(Spot at, Point anchor);
    virtual void removeView();
    void leaveObject(void (TillhavenObject::*drop)(), bool townTouchable = true);

    TillhavenObject* object() const { return object_; }
    MapObj* record() const;  // the object's present one; the first one when the object is gone
    bool isClosing() const { return closing_; }

    Weak<THAlertView> alert_;  // closes with the window

private:
    int layerTag_;
    Weak<TillhavenObject> object_;
    Ref<MapObj> firstRecord_;
    bool closing_ = false;
};
