#pragma once

#include "engine/scene/Director.h"

// The app as the phone knows it: started and resized by its renderer, sent to the background and brought
// back.
class TillhavenApplication : public engine::Application {
public:
    // The first call makes the application and runs it. Later ones mean that the renderer was lost and is
    // back.
    static void rendererInit(int width, int height);
    static void rendererResize(int width, int height);
    static void end();

    TillhavenApplication();
    ~TillhavenApplication() override;
    bool applicationDidFinishLaunching() override;
    void applicationDidEnterBackground() override;
    void applicationWillEnterForeground() override;
    void applicationFocusChanged(bool focus) override;

private:
    void initGameOnceShown();

    bool reinitPending_ = false, hasFocus_ = false;
};
