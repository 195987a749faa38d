#pragma once

#include "data/Prelude.h"
#include "engine/scene/Sprite.h"
#include "ui/dialogs/ITHAlertView.h"

class FarmStayInfo;
class SecretFarmStayInfo;
class MapObj;
class ReviveData;

// Base of everything that is placed in a town. Carries its own copy of its record.
class TillhavenObject : public Sprite, public ITHAlertView {
public:
    explicit TillhavenObject(MapObj* record);
    ~TillhavenObject() override;
    void callbackTHAlertView(int /*tag*/, THAlertView_ButtonType /*button*/) override { NOT_BUILT(); }
    MapObj* getMapObj() const { return mapObj_.get(); }
    void setMapObj(MapObj* record);
    virtual std::string getSpriteFrameName(bool /*forHeight*/) const
    {
        NOT_BUILT();
        return {};
    }
    virtual Rect getObjectRect() const
    {
        NOT_BUILT();
        return {};
    }
    virtual void setIgnorePulse(bool /*ignore*/) { NOT_BUILT(); }
    virtual void onPulse() { NOT_BUILT(); }
    bool getIsEditMode() const { return false; }
    virtual void afterCompleteNow() { NOT_BUILT(); }
    virtual void initState() { NOT_BUILT(); }
    virtual void setBodyImage(const std::string& /*picture*/) { NOT_BUILT(); }
    virtual void setBodyFlip(int /*turns*/) { NOT_BUILT(); }
    virtual bool checkTouchPoint(Point /*onField*/) const { return false; }
    virtual void initStateView() { NOT_BUILT(); }
    virtual void showObjectInfoPanel() { NOT_BUILT(); }
    virtual void removeRevivalPicket() { NOT_BUILT(); }
    virtual void showRevivalPhoto(int /*level*/, const std::string& /*picture*/, const std::string& /*user*/)
    {
        NOT_BUILT();
    }
    virtual void showRevivalPhoto(const ReviveData* /*revive*/) { NOT_BUILT(); }
    virtual bool matchFarmStayPassword() { return false; }
    virtual void closeObjectInfoPanel() { NOT_BUILT(); }
    virtual void removeObjectInfoPanel() { NOT_BUILT(); }
    virtual void closeObjectFarmStayInfoPanel() { NOT_BUILT(); }
    virtual void removeObjectFarmStayInfoPanel() { NOT_BUILT(); }
    virtual void closeRevivalPicket() { NOT_BUILT(); }
    virtual void closeRevivalPhoto() { NOT_BUILT(); }
    virtual void closeFarmStayStatusPanel() { NOT_BUILT(); }
    virtual void closeFarmStayRequestPanel() { NOT_BUILT(); }
    virtual void removeFarmStayRequestPanel() { NOT_BUILT(); }
    virtual void closeFarmStayCompletePanel() { NOT_BUILT(); }
    virtual void afterWatering() { NOT_BUILT(); }
    virtual void harvest() { NOT_BUILT(); }
    virtual void clean() { NOT_BUILT(); }
    virtual void completeNow() { NOT_BUILT(); }
    virtual void turnFieldItem() { NOT_BUILT(); }
    virtual void storeFieldItem() { NOT_BUILT(); }
    virtual void closeEditPanel() { NOT_BUILT(); }
    virtual void editOK() { NOT_BUILT(); }
    virtual void placeOK() { NOT_BUILT(); }
    virtual void installOK() { NOT_BUILT(); }
    void sellFieldItem(int /*gold*/) { NOT_BUILT(); }
    bool isPlace() const
    {
        NOT_BUILT();
        return {};
    }
    virtual FarmStayInfo* getFarmStayInfo() const { return nullptr; }
    virtual SecretFarmStayInfo* getSecretFarmStayInfo() const { return nullptr; }

private:
    Ref<MapObj> mapObj_;
};
