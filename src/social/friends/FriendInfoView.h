#pragma once

#include "ui/screens/UnbuiltWindow.h"

class FriendInfoView : public UnbuiltWindow {
public:
    FriendInfoView() : UnbuiltWindow("Player", &UIManager::closeFriendInfoView) { NOT_BUILT(); }
    void setData(Dictionary* /*profile*/, const std::string& /*user*/) { NOT_BUILT(); }
    void show() { showOnUILayer(100); }
    void stopImageDownload() { NOT_BUILT(); }
};
