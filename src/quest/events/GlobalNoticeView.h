#pragma once

#include "ui/screens/UnbuiltWindow.h"

class GlobalNoticeView : public UnbuiltWindow {
public:
    GlobalNoticeView() : UnbuiltWindow("Notice", &UIManager::closeGlobalNoticeView) { NOT_BUILT(); }
    static Ref<GlobalNoticeView> node() { return make<GlobalNoticeView>(); }
    void setGlobalNoticeDownloadComplete(int /*index*/) { NOT_BUILT(); }
};
