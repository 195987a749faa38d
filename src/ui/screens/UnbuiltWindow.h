#pragma once

#include <functional>

#include "ui/kit/ModalView.h"
#include "ui/screens/UIManager.h"

// A window that is still to be built: a modal panel with its title and a close button, so that opening,
// stacking and closing already work. Who builds the window gives it a base of its own.
class UnbuiltWindow : public ModalView {
public:
    using Close = std::function<void(UIManager&)>;
    UnbuiltWindow(std::string title, Close close) : title_(std::move(title)), close_(std::move(close)) {}
    UnbuiltWindow(std::string title, void (UIManager::*close)(bool));
    bool init() override;
    void onEnter() override;
    void close();  // as its close button does

protected:
    void showOnUILayer(int z);
    void showOnUILayer(int z, int tag);

private:
    std::string title_;
    Close close_;
};
