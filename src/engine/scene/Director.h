#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/Scheduler.h"
#include "engine/scene/Layer.h"

namespace engine {

class ActionManager;

// Runs the scenes frame by frame. Each frame runs the posted calls (see post), the actions and the timers,
// then draws.
class Director {
public:
    Director();
    ~Director();
    static Director& shared();
    static void renew();  // discards scenes, timers, handlers and caches, for the next test

    Scene* getRunningScene() const;  // null before the first scene
    // The first scene starts at once. A later one starts at the next frame; until then the old scene goes on.
    void replaceScene(Ref<Scene> scene);
    void pushScene(Ref<Scene> scene);  // pauses the present scene until popScene
    void popScene();

    Size getWinSize() const;  // the window's size in points; 1 point is 1 pixel
    void setWinSize(Size size);
    float getContentScaleFactor() const { return 1; }
    void setAnimationInterval(double seconds);
    double getAnimationInterval() const;

    // Pauses timers, actions and touches. Timers don't make up for the pause. Calling it twice does nothing
    // more.
    void pause();
    void resume();
    bool isPaused() const;
    void stopAnimation();  // stops all frames
    void startAnimation();

    void step(float seconds);  // runs one frame
    long frames() const;       // the number of frames so far
    void draw();               // draws the running scene without advancing the time

    // Runs a call at the start of the next frame, in the order of posting. Waits while the app is paused.
    // Only for the engine's thread; other threads use postFromThread.
    void post(Call<> call);
    void postFromThread(std::function<void()> call);

    void backKey();  // passes the key to the layers of the running scene that listen for keys
    void purgeCachedData();

    Scheduler& scheduler();
    ActionManager& actions();
    TouchDispatcher& touches();

    // One line per node with its class, tag, z, position, size, scale, opacity, and picture or text.
    std::string printTree(Node* from = nullptr) const;

private:
    struct Impl;
    void changeScene();
    std::unique_ptr<Impl> impl_;
};

std::string className(const Object& object);  // without the engine's namespace

// Converts between window points (origin top left) and world points (origin bottom left).
Point toGL(Point inView);

// The app's life cycle. All functions are called on the engine's thread.
class Application {
public:
    Application();
    virtual ~Application();
    static Application* shared();  // null before an application was made
    virtual bool applicationDidFinishLaunching() = 0;
    virtual void applicationDidEnterBackground() = 0;
    virtual void applicationWillEnterForeground() = 0;
    virtual void applicationFocusChanged(bool) {}
    // The phone's language as a number: 0 English, 1 Chinese, 2 Japanese, 3 Spanish, 4 French …, 7 Korean.
    virtual int deviceLanguage() const { return 0; }
};

}  // namespace engine
