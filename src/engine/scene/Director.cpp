/*
 * Drives the app frame by frame and keeps the stack of scenes. Scene requests mainly change the
 * stack; changeScene() then compares its top with the running scene and does the exit, cleanup and
 * enter. step() calls it at the start of a frame and again before drawing. In between come posted
 * calls, actions and timers, which a pause skips while drawing goes on.
 */
#include "engine/scene/Director.h"

#include <cxxabi.h>

#include <cstdlib>
#include <mutex>
#include <typeinfo>

#include "engine/core/Log.h"
#include "engine/graphics/Renderer.h"
#include "engine/input/TextField.h"
#include "engine/io/Audio.h"
#include "engine/scene/ActionManager.h"
#include "engine/scene/Animation.h"

namespace engine {

struct Director::Impl {
    Scheduler scheduler;
    ActionManager actions;
    TouchDispatcher touches;

    std::vector<Ref<Scene>> scenes;  // a stack; the last scene is the running one
    // The scene that was entered last. It differs from the top of the stack between a request and
    // the next changeScene().
    Ref<Scene> running;

    std::vector<Call<>> posted;
    // Guards postedFromThreads alone; the other members belong to the engine's thread.
    std::mutex threadLock;
    std::vector<std::function<void()>> postedFromThreads;

    Size window{960, 640};
    double interval = 1 / 60.0;
    long frames = 0;
    bool paused = false, stopped = false, stepping = false;
};

Director::Director() : impl_(std::make_unique<Impl>()) {}
Director::~Director() = default;

Director& Director::shared()
{
    // Never destroyed, because objects that die when the process ends still call it.
    static Director& director = *new Director;
    return director;
}

void Director::renew()
{
    Director& director = shared();
    auto& old = *director.impl_;
    // The running scene has to exit and be cleaned up while the old state still exists, so the
    // emptied stack goes through changeScene() first. The new state also brings back the default
    // window size, interval and frame count.
    old.scenes.clear();
    director.changeScene();
    director.impl_ = std::make_unique<Impl>();
    AnimationCache::shared().purge();
    SpriteFrameCache::shared().purge();
    TextureCache::shared().purge();
}

// --- Scenes

Scene* Director::getRunningScene() const { return impl_->running; }

void Director::replaceScene(Ref<Scene> scene)
{
    if (!scene) return;
    if (impl_->scenes.empty()) return pushScene(std::move(scene));
    Ref<Scene> old = std::exchange(impl_->scenes.back(), scene);
    // A scene that isn't running is cleaned up here, as changeScene() won't see it: with A
    // running, replacing it by B and then by C in one frame cleans up B here and A later.
    if (old != impl_->running && old != scene) old->cleanup();
}

void Director::pushScene(Ref<Scene> scene)
{
    if (!scene) return;
    impl_->scenes.push_back(std::move(scene));
    if (!impl_->running) changeScene();
}

void Director::popScene()
{
    if (impl_->scenes.size() < 2) return logLine("the last scene can't be popped");
    Ref<Scene> old = std::move(impl_->scenes.back());
    impl_->scenes.pop_back();
    if (old != impl_->running) old->cleanup();
}

void Director::changeScene()
{
    auto& scenes = impl_->scenes;
    Ref<Scene> next = scenes.empty() ? nullptr : scenes.back();
    if (next == impl_->running) return;
    if (Ref<Scene> old = impl_->running) {
        old->exit();
        // A scene below a pushed one is still on the stack. It exits but isn't cleaned up, since
        // popScene() brings it back.
        if (std::find(scenes.begin(), scenes.end(), old) == scenes.end()) old->cleanup();
    }
    impl_->running = next;
    if (next) next->enter();
}

// --- Window and time

Size Director::getWinSize() const { return impl_->window; }

void Director::setWinSize(Size size) { impl_->window = size; }

void Director::setAnimationInterval(double seconds) { impl_->interval = seconds; }

double Director::getAnimationInterval() const { return impl_->interval; }

void Director::pause()
{
    if (impl_->paused) return;
    impl_->touches.cancelled();
    impl_->paused = true;
}

void Director::resume() { impl_->paused = false; }

bool Director::isPaused() const { return impl_->paused; }

void Director::stopAnimation() { impl_->stopped = true; }

void Director::startAnimation() { impl_->stopped = false; }

void Director::step(float seconds)
{
    auto& impl = *impl_;
    // Frames don't nest: a step() called from within a frame does nothing.
    if (impl.stopped || impl.stepping) return;
    impl.stepping = true;
    ++impl.frames;
    changeScene();
    if (!impl.paused) {
        impl.scheduler.beginFrame(seconds);
        // Before the posted calls, so that actions they start don't advance until the next frame.
        impl.actions.beginFrame();
        impl.touches.beginFrame(seconds);
        // Taken out first, so calls posted by these calls wait for the next frame instead of
        // growing the list being walked.
        for (auto& call : std::exchange(impl.posted, {})) call();
        std::vector<std::function<void()>> fromThreads;
        {
            // The lock covers only the swap. If it were held during the calls, one that uses
            // postFromThread() would lock the mutex twice.
            std::lock_guard lock(impl.threadLock);
            fromThreads.swap(impl.postedFromThreads);
        }
        for (auto& call : fromThreads) call();
    }
    // Asked again each time, as a posted call or an action may have paused the app.
    if (!impl.paused) impl.actions.update(seconds);
    if (!impl.paused) impl.scheduler.update(seconds);
    // Again before drawing: nodes of the old scene may have moved to the new one in this frame.
    changeScene();
    draw();
    Audio::shared().endFrame();
    impl.stepping = false;
}

long Director::frames() const { return impl_->frames; }

void Director::draw()
{
    auto& renderer = Renderer::shared();
    renderer.beginFrame(impl_->window);
    if (Ref<Scene> scene = impl_->running) scene->visit();
    renderer.endFrame();
}

void Director::post(Call<> call) { impl_->posted.push_back(std::move(call)); }

void Director::postFromThread(std::function<void()> call)
{
    std::lock_guard lock(impl_->threadLock);
    impl_->postedFromThreads.push_back(std::move(call));
}

// --- Keys

namespace {
// Collects the layers that listen for keys, the frontmost first.
void findKeyLayers(Node* node, std::vector<Ref<Layer>>& found)
{
    // Children from last to first, then the node itself: a node with children A and B gives B's
    // layers, then A's, and last its own.
    auto children = node->getChildren();
    for (auto child = children.rbegin(); child != children.rend(); ++child) findKeyLayers(*child, found);
    if (auto* layer = as<Layer>(node); layer && layer->isKeypadEnabled()) found.push_back(layer);
}
}  // namespace

void Director::backKey()
{
    if (!impl_->running || impl_->paused) return;
    if (auto* field = TextField::focused()) {  // the back key closes the keyboard first
        field->cancel();
        return;
    }
    std::vector<Ref<Layer>> layers;
    findKeyLayers(impl_->running, layers);
    // The references keep the layers alive while a handler changes the tree. A layer that an
    // earlier handler took out or switched off is passed over.
    for (auto& layer : layers) {
        if (layer->isRunning() && layer->isKeypadEnabled()) layer->keyBackClicked();
    }
}

void Director::purgeCachedData() { TextureCache::shared().removeUnused(); }

Scheduler& Director::scheduler() { return impl_->scheduler; }

ActionManager& Director::actions() { return impl_->actions; }

TouchDispatcher& Director::touches() { return impl_->touches; }

// --- The tree as text

std::string className(const Object& object)
{
    int status = 0;
    const char* mangled = typeid(object).name();
    // The result comes from malloc, hence free; on failure it is null and the mangled name serves
    // instead.
    std::unique_ptr<char, decltype(&std::free)> name(abi::__cxa_demangle(mangled, nullptr, nullptr, &status),
                                                     std::free);
    std::string readable = name ? name.get() : mangled;
    return readable.starts_with("engine::") ? readable.substr(8) : readable;
}

namespace {
void describeTree(const Node& node, size_t depth, std::string& out)
{
    Point at = node.getPosition();
    Size size = node.getContentSize();
    out += std::string(depth * 2, ' ') + className(node);
    out +=
        formatText(" tag %d z %d at %0.2f,%0.2f size %0.2fx%0.2f scale %0.3f,%0.3f", node.getTag(),
                   node.getZOrder(), at.x, at.y, size.width, size.height, node.getScaleX(), node.getScaleY());
    if (node.getRotation() != 0) out += formatText(" turned %0.2f", node.getRotation());
    out += formatText(" opacity %d%s", node.getOpacity(), node.isVisible() ? "" : " hidden");
    if (auto shown = node.describe(); !shown.empty()) out += " \"" + replaceAll(shown, "\n", "\\n") + "\"";
    out += '\n';
    for (auto& child : node.getChildren()) describeTree(*child, depth + 1, out);
}
}  // namespace

std::string Director::printTree(Node* from) const
{
    std::string out;
    if (!from) from = impl_->running;
    if (from) describeTree(*from, 0, out);
    return out;
}

// In a window 640 high, 100 from the top is 540 from the bottom. The same sum turns it back.
Point toGL(Point inView) { return {inView.x, Director::shared().getWinSize().height - inView.y}; }

// --- The app

namespace {
Application* theApplication = nullptr;
}

Application::Application() { theApplication = this; }

Application::~Application()
{
    // An application made later has taken over the pointer and keeps it.
    if (theApplication == this) theApplication = nullptr;
}

Application* Application::shared() { return theApplication; }

}  // namespace engine
