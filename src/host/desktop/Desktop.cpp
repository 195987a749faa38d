#include "host/desktop/Desktop.h"

#include <SDL.h>
#include <fcntl.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <filesystem>

#include "data/codes/texts/Start.h"
#include "data/store/DataManager.h"
#include "data/util/TimeUnits.h"
#include "engine/core/CallIf.h"
#include "engine/core/Clock.h"
#include "engine/graphics/Renderer.h"
#include "engine/input/TextField.h"
#include "engine/io/Audio.h"
#include "engine/io/Files.h"
#include "engine/scene/Director.h"
#include "game/flow/TillhavenApplication.h"
#include "game/timers/HeartBeat.h"
#include "town/layers/TownBackgroundLayer.h"
#include "town/layers/TownFieldLayer.h"
#include "town/scenes/TownScene.h"
#include "ui/lists/ScrollingList.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr double kUnfocusedFrame = 1 / 15.0;
constexpr float kLongestStep = 0.1f;  // seconds; after a longer pause the game continues where it stopped
constexpr int64_t kNoFinger = -1;

// In English, as the translations lie in the package.
const std::string kNoPackage = "Tillhaven's own files are missing. Please install the game again.";

void say(const std::string& line) { std::fprintf(stderr, "%s\n", line.c_str()); }

// Silences the libraries' own error lines: the program reports a missing display or sound device itself, in
// one sentence.
class Quiet {
public:
    Quiet() : usual_(dup(STDERR_FILENO))
    {
        int nowhere = ::open("/dev/null", O_WRONLY);
        dup2(nowhere, STDERR_FILENO);
        close(nowhere);
    }
    ~Quiet()
    {
        dup2(usual_, STDERR_FILENO);
        close(usual_);
    }

private:
    int usual_;
};

// The app package lies beside the program's folder: in the build folder, or in share/ once installed.
std::string packageFolder()
{
    char* programs = SDL_GetBasePath();
    const std::filesystem::path beside = std::filesystem::path(programs ? programs : "./") / "..";
    SDL_free(programs);
    std::error_code ignored;
    const auto built = beside / "app";
    return std::filesystem::exists(built, ignored) ? built : beside / "share/tillhaven";
}

void showIcon(SDL_Window* window)
{
    auto picture = make<Image>("tillhaven.png");
    if (!picture) return;
    SDL_Surface* icon =
        SDL_CreateRGBSurfaceWithFormatFrom(picture->pixels().data(), picture->width(), picture->height(), 32,
                                           picture->width() * 4, SDL_PIXELFORMAT_RGBA32);
    SDL_SetWindowIcon(window, icon);
    SDL_FreeSurface(icon);
}

bool startVideo()
{
    Quiet quiet;
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");  // the game stays open while nobody plays
    if (SDL_Init(SDL_INIT_VIDEO) != 0) return false;
    // SDL's "offscreen" driver starts even without a display, so it only counts when SDL_VIDEODRIVER names
    // it.
    return std::getenv("SDL_VIDEODRIVER") || std::string(SDL_GetCurrentVideoDriver()) != "offscreen";
}

bool startSound()
{
    Quiet quiet;
    return Audio::shared().openDevice();
}

// Closing the terminal ends the game as closing its window does. Later output to the closed terminal is
// ignored.
void outliveTerminal()
{
    // SDL turns SIGTERM into the event of a closed window.
    auto endLikeWindow = [](int) { std::raise(SIGTERM); };
    // SIGHUP stays ignored under nohup.
    if (std::signal(SIGHUP, endLikeWindow) == SIG_IGN) std::signal(SIGHUP, SIG_IGN);
    std::signal(SIGPIPE, SIG_IGN);
}

// Whether an input method has delivered a word that the game hasn't read yet.
bool isWordWaiting()
{
    SDL_Event word;
    return SDL_PeepEvents(&word, 1, SDL_PEEKEVENT, SDL_TEXTINPUT, SDL_TEXTINPUT) == 1;
}

}  // namespace

Desktop::Desktop(const DesktopOptions& options) : options_(options) {}

Desktop::~Desktop()
{
    phone_.reset();
    Director::renew();
    forgetSingles();
    Renderer::shared().setScreen(nullptr);
    Audio::shared().closeDevice();
    if (renderer_) SDL_DestroyRenderer(renderer_);
    if (window_) SDL_DestroyWindow(window_);
    SDL_Quit();
}

// --- Start

bool Desktop::open()
{
    if (!startVideo()) return false;
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");  // else long texts arrive in pieces
    window_ = SDL_CreateWindow("Tillhaven", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, options_.width,
                               options_.height, SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (window_) renderer_ = SDL_CreateRenderer(window_, -1, SDL_RENDERER_PRESENTVSYNC);
    if (!renderer_) return false;
    showIcon(window_);
    SDL_StopTextInput();  // SDL starts with it, and an input method would take the keys in the town
    // Layouts are made once, for the first size of the window. When the window is resized, the same picture
    // is scaled.
    SDL_RenderSetLogicalSize(renderer_, options_.width, options_.height);
    Renderer::shared().setScreen(renderer_);
    return true;
}

std::string Desktop::preparePlayer()
{
    if (options_.folder.empty()) options_.folder = PlayerFolder::usual();
    auto& files = Files::shared();
    files.setAppFolder(packageFolder());
    if (!files.exists("tillhaven.pkg")) return kNoPackage;
    files.setWritableFolder(options_.folder);
    std::string error = folder_.claim(options_.folder);
    if (error.empty() && options_.fresh) error = folder_.retirePlayer();
    if (!error.empty()) return error;
    if (!folder_.retiredTo().empty())
        say("A new player begins; the old one's files lie in " + folder_.retiredTo());

    phone_ = std::make_unique<Phone>(files.writablePath());
    const LocalAccount& account = phone_->server.account();
    if (!account.isUnreadable()) return {};
    if (account.isNewer()) return dataManager()->getDefineString(StartText::kTownIsNewer);
    return PlayerFolder::cannotUse(account.file(), account.problem());
}

void Desktop::connectPhone()
{
    auto& platform = phone_->platform;
    platform.openAddress = [](const std::string& address) { SDL_OpenURL(address.c_str()); };
    platform.copyText = [](const std::string& text) { SDL_SetClipboardText(text.c_str()); };
    platform.askToLeave = [this] { phone_->dialogs->askToLeave([this] { quit_ = true; }); };
    platform.remoteServer = options_.server;
}

int Desktop::run()
{
    const std::string error = preparePlayer();
    if (!error.empty()) say(error);
    if (error == kNoPackage) {  // without it there are no pictures and fonts for a window of the game's own
        SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, "Tillhaven", error.c_str(), nullptr);
        return 1;
    }
    if (!open()) {
        if (error.empty()) say("Tillhaven needs a display, and this machine offers none.");
        return 1;
    }
    if (!error.empty()) return explain(error);
    outliveTerminal();
    if (!startSound()) say("No sound device could be used: the game is silent.");
    connectPhone();
    surviveDisplay();
    phone_->launch(options_.width, options_.height);

    lastFrame_ = SDL_GetPerformanceCounter();
    lastInput_ = lastReturn_ = Clock::now().seconds;
    while (!quit_) {
        SDL_Event event;
        while (SDL_PollEvent(&event)) {
            if (event.type >= SDL_KEYDOWN && event.type <= SDL_MOUSEWHEEL) noticePlayer();
            take(event);
        }
        // The window's flags are read instead of its events: SDL also hides and shows a window while it
        // creates it.
        setAway(SDL_GetWindowFlags(window_) & (SDL_WINDOW_HIDDEN | SDL_WINDOW_MINIMIZED));
        if (away_) {
            SDL_WaitEventTimeout(nullptr, 200);
            phone_->platform.update();  // the last requests still go to a remote server
        } else {
            frame();
        }
    }
    leave();
    return 0;
}

void Desktop::leave()
{
    setAway(true);  // going to the background sends the queued requests
    phone_->finish();
}

// When a session ends, the display server may go before the game is told to. Xlib then ends the process; with
// Wayland, SDL reports a closed window.
void Desktop::surviveDisplay()
{
    if (std::string(SDL_GetCurrentVideoDriver()) != "x11") return;
    running_ = this;
    using Handler = int (*)(void* display);
    void* xlib = SDL_LoadObject("libX11.so.6");
    auto* setHandler = reinterpret_cast<Handler (*)(Handler)>(SDL_LoadFunction(xlib, "XSetIOErrorHandler"));
    if (!setHandler) return;
    setHandler([](void*) -> int {
        if (running_->phone_) running_->leave();  // else the game has ended already
        std::_Exit(0);                            // cleaning up would use the display
    });
}

// Shows why the game can't start, until the player closes the message or the window.
int Desktop::explain(const std::string& error)
{
    constexpr float kFrame = 1 / 60.0f;
    TillhavenApplication::rendererResize(options_.width, options_.height);
    auto dialogs = make<PhoneDialogs>();
    PhoneDialogs::showTitle();
    while (!quit_) {
        SDL_Event event;
        while (SDL_PollEvent(&event)) {
            const bool isClick = event.type == SDL_MOUSEBUTTONDOWN || event.type == SDL_MOUSEBUTTONUP;
            if (isClick || event.type == SDL_QUIT) take(event);
            if (event.type == SDL_KEYDOWN) quit_ = true;
        }
        fingers_.deliver();
        Director::shared().step(kFrame);
        if (!dialogs->showsPage()) dialogs->showPage(error, [this] { quit_ = true; });
        SDL_Delay(static_cast<uint32_t>(kFrame * 1000));
    }
    return 1;
}

// --- Frames

void Desktop::frame()
{
    double passed = static_cast<double>(SDL_GetPerformanceCounter() - lastFrame_) /
                    static_cast<double>(SDL_GetPerformanceFrequency());
    const double length = unfocused_ ? kUnfocusedFrame : Director::shared().getAnimationInterval();
    if (passed < length * 0.9) {  // the display refreshes faster than the game's frame rate
        SDL_Delay(static_cast<uint32_t>((length - passed) * 1000));
        return;
    }
    lastFrame_ = SDL_GetPerformanceCounter();

    phone_->update();
    fingers_.deliver();
    pinch_.frame();
    Director::shared().step(std::min(static_cast<float>(passed), kLongestStep));
    followKeyboard();
    restoreSound();
    buildTown(std::clamp(passed, length, double{kLongestStep}) / 2);
}

void Desktop::buildTown(double seconds)
{
    TownFieldLayer* field = callIf(uiManager()->getTownScene(), &TownScene::getFdLayer);
    const uint64_t end =
        SDL_GetPerformanceCounter() + uint64_t(seconds * double(SDL_GetPerformanceFrequency()));
    while (field && SDL_GetPerformanceCounter() < end && field->buildMore()) {
    }
}

void Desktop::setAway(bool away)
{
    if (away == away_) return;
    away_ = away;
    fingers_.forget();
    if (away) {
        phone_->background();
    } else {
        phone_->foreground();
        phone_->focus(true);  // the player sees the window, though it may have no focus before the next click
    }
    lastReturn_ = Clock::now().seconds;
    lastFrame_ = SDL_GetPerformanceCounter();
}

// A window can stay open for days. The player who comes back to it on another day comes back as to a phone:
// the game then loads what the new day brings.
void Desktop::noticePlayer()
{
    constexpr int64_t kRest = 30 * kMinute;
    // Without the focus, the pointer may only pass over the window. A text is finished first.
    if (away_ || unfocused_ || TextField::focused()) return;
    const int64_t now = Clock::now().seconds, rest = now - std::exchange(lastInput_, now);
    if (rest < kRest || Clock::day(now) == Clock::day(lastReturn_)) return;
    setAway(true);
    setAway(false);
}

// Tries once a second, as a restarted sound server takes a while.
void Desktop::restoreSound()
{
    const int64_t now = Clock::now().seconds;
    if (soundLost_ && now != std::exchange(lastSoundTry_, now)) soundLost_ = !startSound();
}

// --- Input

void Desktop::take(const SDL_Event& event)
{
    switch (event.type) {
        case SDL_QUIT:
            quit_ = true;
            break;
        case SDL_WINDOWEVENT:
            focusChanged(event.window.event);
            break;
        case SDL_RENDER_TARGETS_RESET:
        case SDL_RENDER_DEVICE_RESET:
            Renderer::shared().setScreen(renderer_);
            phone_->rendererLost();
            break;
        case SDL_AUDIODEVICEREMOVED:
            if (event.adevice.iscapture || event.adevice.which == 0) break;  // 0: one that isn't in use
            Audio::shared().closeDevice();
            soundLost_ = true;
            break;
        case SDL_MOUSEBUTTONDOWN:
            if (event.button.button != SDL_BUTTON_LEFT) break;
            pinch_.end();
            stopTyping({static_cast<float>(event.button.x), static_cast<float>(event.button.y)});
            followKeyboard();  // the same click may open another field
            fingers_.down(0, {static_cast<float>(event.button.x), static_cast<float>(event.button.y)},
                          dragThreshold(event.button.which));
            break;
        case SDL_MOUSEMOTION:
            HeartBeat::shareManager()->setTouch();  // the HUD hides only while the mouse rests, too
            if (event.motion.state & SDL_BUTTON_LMASK)
                fingers_.move(0, {static_cast<float>(event.motion.x), static_cast<float>(event.motion.y)});
            break;
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_LEFT)
                fingers_.up(0, {static_cast<float>(event.button.x), static_cast<float>(event.button.y)});
            break;
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP:
            takeFinger(event.tfinger);
            break;
        case SDL_MOUSEWHEEL:
            takeWheel(event.wheel.preciseY, event.wheel.preciseX);
            break;
        case SDL_KEYDOWN:
            takeKey(event.key);
            break;
        case SDL_TEXTINPUT:
            takeText(event.text.text);
            break;
        case SDL_TEXTEDITING:
            if (auto* field = TextField::focused()) field->setComposing(event.edit.text);
            break;
        case SDL_TEXTEDITING_EXT:  // a long text
            if (auto* field = TextField::focused()) field->setComposing(event.editExt.text);
            SDL_free(event.editExt.text);
            break;
    }
}

// No hand is still while it clicks, and a fingertip rolls. Both move by as many pixels of the screen, however
// large the window shows the game. Returns the distance in the game's own pixels.
float Desktop::dragThreshold(uint32_t mouse) const
{
    constexpr float kMouse = 6, kFingertip = 16;
    int width, height;
    SDL_GetWindowSize(window_, &width, &height);
    const float scale = std::min(static_cast<float>(width) / static_cast<float>(options_.width),
                                 static_cast<float>(height) / static_cast<float>(options_.height));
    return (mouse == SDL_TOUCH_MOUSEID ? kFingertip : kMouse) / scale;
}

// A finger gets the lowest number that is free. SDL also reports the one with the number 0 as the mouse.
void Desktop::takeFinger(const SDL_TouchFingerEvent& event)
{
    if (SDL_GetTouchDeviceType(event.touchId) > SDL_TOUCH_DEVICE_DIRECT) return;  // a touchpad
    auto finger = std::ranges::find(touching_, event.fingerId);
    if (event.type == SDL_FINGERDOWN && finger == touching_.end()) {
        finger = std::ranges::find(touching_, kNoFinger);
        if (finger == touching_.end()) finger = touching_.insert(finger, kNoFinger);
        *finger = event.fingerId;
    }
    if (finger == touching_.end()) return;
    if (event.type == SDL_FINGERUP) *finger = kNoFinger;
    const int number = static_cast<int>(finger - touching_.begin());
    if (number == 0) return;
    // SDL gives the place as a share of the picture, without the bars beside it.
    const Point at{event.x * static_cast<float>(options_.width),
                   event.y * static_cast<float>(options_.height)};
    if (event.type == SDL_FINGERDOWN) fingers_.down(number, at, dragThreshold(SDL_TOUCH_MOUSEID));
    if (event.type == SDL_FINGERMOTION) fingers_.move(number, at);
    if (event.type == SDL_FINGERUP) fingers_.up(number, at);
}

void Desktop::focusChanged(int event)
{
    if (event != SDL_WINDOWEVENT_FOCUS_GAINED && event != SDL_WINDOWEVENT_FOCUS_LOST) return;
    unfocused_ = event == SDL_WINDOWEVENT_FOCUS_LOST;
    if (unfocused_) TouchDispatcher::shared().cancelled();  // another window may get the button's release
    if (!unfocused_) phone_->platform.closeWebview();
    phone_->focus(!unfocused_);
    followKeyboard();
}

void Desktop::takeWheel(float notches, float sideways)
{
    int x, y;
    if (SDL_GetMouseState(&x, &y) & SDL_BUTTON_LMASK) return;
    Point at;
    SDL_RenderWindowToLogical(renderer_, x, y, &at.x, &at.y);
    // A touchpad never scrolls quite straight. Only the main direction counts, or both could cancel out.
    const float way = std::abs(sideways) > std::abs(notches) ? sideways : -notches;
    if (auto* list = ScrollingList::at(toGL(at))) return list->scrollOn(way * ScrollingList::kMouseNotch);
    auto* camera = callIf(uiManager()->getTownScene(), &TownScene::getBgLayer);
    if (!camera || !uiManager()->isTownTouchable() || uiManager()->hasPopView()) return;
    const float scale = camera->getScale(), smallest = camera->getMinScale();
    pinch_.turn(at, notches, smallest / scale, std::max(smallest, camera->getMaxScale()) / scale);
}

// The key that ends a Korean word, such as the space, arrives just before the word. Its letter waits for the
// word.
void Desktop::takeText(const std::string& text)
{
    auto* field = TextField::focused();
    if (!field) return;
    if (text.size() == 1 && field->isComposing() && isWordWaiting())
        lateLetters_ += text;
    else
        field->insertText(text + std::exchange(lateLetters_, {}));
}

void Desktop::takeKey(const SDL_KeyboardEvent& event)
{
    const SDL_Keycode key = event.keysym.sym;
    // A held Escape key repeats. The repeats are ignored: they would close one window after the other, and
    // then open and close the question whether to quit.
    if ((key == SDLK_ESCAPE || key == SDLK_AC_BACK) && !event.repeat) return phone_->backKey();
    auto* field = TextField::focused();
    if (!field) return;
    const bool isEnter = key == SDLK_RETURN || key == SDLK_KP_ENTER;
    if (field->isComposing()) {
        if (isEnter && isWordWaiting()) lateLetters_ += "\n";
        return;
    }
    if (key == SDLK_BACKSPACE) field->deleteBackward();
    if (isEnter) field->insertText("\n");
    // A keyboard for another alphabet has no "v"; there the key also writes its own letter.
    const bool isOtherV = key > 0x7F && event.keysym.scancode == SDL_SCANCODE_V;
    if ((key == SDLK_v || isOtherV) && (event.keysym.mod & KMOD_CTRL)) {
        SDL_Event letter;
        if (isOtherV) SDL_PeepEvents(&letter, 1, SDL_GETEVENT, SDL_TEXTINPUT, SDL_TEXTINPUT);
        char* pasted = SDL_GetClipboardText();
        std::string text = pasted ? pasted : "";
        SDL_free(pasted);
        for (auto* lineEnd : {"\r\n", "\r", "\n"}) text = replaceAll(text, lineEnd, " ");
        field->insertText(text);
    }
}

// A click beside the entry ends the typing; one on the entry doesn't.
void Desktop::stopTyping(Point click)
{
    auto* field = TextField::focused();
    if (!field) return;
    const Node* entry = field->getParent();
    if (!Rect({}, entry->getContentSize()).contains(entry->convertToNodeSpace(toGL(click))))
        field->detachWithIME();
}

void Desktop::followKeyboard()
{
    auto* focused = TextField::focused();
    const bool typing = focused && !unfocused_;
    if (typing == std::exchange(typing_, typing)) return;
    if (!typing) {
        if (focused) focused->finishWord();  // an input method drops it when another window gets the focus
        return SDL_StopTextInput();
    }
    lateLetters_.clear();
    SDL_StartTextInput();
    // An input method shows its list of characters below this rectangle.
    const Rect area = focused->worldTransform().apply(Rect({}, focused->getContentSize()));
    const Point corner = toGL({area.minX(), area.maxY()}), opposite = toGL({area.maxX(), area.minY()});
    int x, y, right, bottom;
    SDL_RenderLogicalToWindow(renderer_, corner.x, corner.y, &x, &y);
    SDL_RenderLogicalToWindow(renderer_, opposite.x, opposite.y, &right, &bottom);
    const SDL_Rect place{x, y, right - x, bottom - y};
    SDL_SetTextInputRect(&place);
    // An input method only now delivers what it was composing when the last field closed.
    SDL_PumpEvents();
    SDL_FlushEvents(SDL_TEXTEDITING, SDL_TEXTINPUT);
}
