#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/Scheduler.h"
#include "engine/scene/Layer.h"

namespace engine {

class ActionManager;

// Runs the scenes, frame by frame: what waits for the frame (see post), actions, timers, draw.
class Director {
public:
    Director();
    ~Director();
    static Director& shared();
    static void renew();  // forgets scenes, timers, handlers and caches: between tests

    Scene* getRunningScene() const;  // null before the first one
    // The first scene runs at once, another one from the next frame on; until then the old one works on.
    void replaceScene(Ref<Scene> scene);
    void pushScene(Ref<Scene> scene);  // the old one stands still until popScene
    void popScene();

    Size getWinSize() const;  // points = pixels
    void setWinSize(Size size);
    float getContentScaleFactor() const { return 1; }
    void setAnimationInterval(double seconds);
    double getAnimationInterval() const;

    // Each harmless when repeated. Paused: no timer, action or touch; the pause is never made up for.
    void pause();
    void resume();
    bool isPaused() const;
    void stopAnimation();  // no frames at all
    void startAnimation();

    void step(float seconds);  // one frame
    long frames() const;       // steps since the start
    void draw();               // the running scene, without time passing

    // Runs at the start of the next frame, in order, also when called from another place of this one. Waits
    // while the app is paused. From other threads use postFromThread.
    void post(Call<> call);
    void postFromThread(std::function<void()> call);

    void backKey();  // to the layers of the running scene that listen for keys
    void purgeCachedData();

    Scheduler& scheduler();
    ActionManager& actions();
    TouchDispatcher& touches();

    // A line for each node: class, tag, z, position, size, scale, opacity, picture or text.
    std::string printTree(Node* from = nullptr) const;

private:
    struct Impl;
    void changeScene();
    std::unique_ptr<Impl> impl_;
};

Point toGL(Point inView);  // window point (origin top left) to world point, and back

// The app's life cycle. Called on the engine's thread.
class Application {
public:
    Application();
    virtual ~Application();
    static Application* shared();  // null before one was made
    virtual bool applicationDidFinishLaunching() = 0;
    virtual void applicationDidEnterBackground() = 0;
    virtual void applicationWillEnterForeground() = 0;
    virtual void applicationFocusChanged(bool) {}
    // From 0: English, Chinese, Japanese, Spanish, French …; Korean is 7.
    virtual int deviceLanguage() const { return 0; }
};

}  // namespace engine
