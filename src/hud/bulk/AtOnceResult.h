#pragma once

#include "ui/screens/UnbuiltWindow.h"

class AtOnceResult : public UnbuiltWindow {
public:
    explicit AtOnceResult(Dictionary*)
        : UnbuiltWindow("Result of a bulk action", &UIManager::closeCompleteAtOnceInfoPanel)
    {
        NOT_BUILT();
    }
    void DoClose() { close(); }
};
