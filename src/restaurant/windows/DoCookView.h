#pragma once

#include "ui/screens/UnbuiltWindow.h"

class CookingItem;
class MapObj;

class DoCookView : public UnbuiltWindow {
public:
    DoCookView(MapObj*, Node*, CookingItem*) : UnbuiltWindow("Cook", &UIManager::closeDoCooking)
    {
        NOT_BUILT();
    }
    void show() {}
    void refresh() { NOT_BUILT(); }
};
