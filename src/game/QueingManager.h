#pragma once

#include "data/Prelude.h"
#include "engine/Node.h"

class MapObj;

// Collects what the player does on the field, so that a row of harvests is one request.
class QueingManager : public Node {
public:
    void pushSowing(MapObj* /*seed*/) { NOT_BUILT(); }
    void pushInstallFromShop(MapObj* /*object*/) { NOT_BUILT(); }
    void pushInstallFromHouse(MapObj* /*object*/) { NOT_BUILT(); }
    void pushSell(MapObj* /*object*/, int /*count*/, FIELD_ACTION /*action*/, int /*value*/) { NOT_BUILT(); }
    void pushEdit(MapObj* /*object*/, FIELD_ACTION /*action*/, int /*value*/) { NOT_BUILT(); }
    void push(MapObj* /*object*/, FIELD_ACTION /*action*/) { NOT_BUILT(); }
    void fireSowing() { NOT_BUILT(); }
    void fireInstall() { NOT_BUILT(); }
    void fireSell() { NOT_BUILT(); }
    void fireEdit(bool /*all*/) { NOT_BUILT(); }
    void fireFieldAction() { NOT_BUILT(); }
    bool hasAction() const
    {
        NOT_BUILT();
        return {};
    }
    void resetAllActions() { NOT_BUILT(); }
};
