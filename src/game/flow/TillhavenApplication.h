#pragma once

#include "engine/scene/Director.h"

// The app's entry points for the phone: start, resize, background and foreground.
class TillhavenApplication : public engine::Application {
public:
    // The first call creates the application and runs it. Each later call means that the phone has replaced a
    // lost renderer.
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
