/*
 * Runs the local server, the platform and the game as one app and passes on the events of the
 * app's life. The constructor connects the platform's callbacks; launch sets the size, then starts
 * the game or, after a damaged save, shows just the title. Each update drives the platform, and
 * while no Application exists it leads to the page about the damage, whose closing calls begin.
 * Once the game runs, update also looks for failed saves at intervals.
 */
#include "host/phone/Phone.h"

#include "data/codes/texts/Start.h"
#include "data/store/DataManager.h"
#include "engine/graphics/Renderer.h"
#include "engine/io/Files.h"
#include "engine/scene/Director.h"
#include "game/flow/GameManager.h"
#include "game/flow/TillhavenApplication.h"
#include "host/server/LocalContacts.h"
#include "hud/menus/TownMenuLayer.h"
#include "town/layers/TownPanelLayer.h"
#include "town/scenes/TownScene.h"
#include "ui/screens/UIManager.h"
#include "ui/screens/UiLayer.h"

namespace {

// Saves a square from the middle of the town's view, without buttons and windows.
bool photographTown(const std::string& file)
{
    constexpr float kSide = 512;
    TownScene* town = uiManager()->getTownScene();
    if (!town) return false;
    std::vector<Node*> hidden = {town->getMnLayer(), town->getUiLayer(), town->getPnLayer()};
    // Layers that are already invisible leave the list, so restoring it doesn't show something
    // that was hidden before the photo.
    std::erase_if(hidden, [](Node* layer) { return !layer || !layer->isVisible(); });
    for (Node* layer : hidden) layer->setVisible(false);
    const Size window = town->getContentSize();
    const float scale = kSide / window.height;
    // The full height fits and the sides are cut equally: a window of 1024 by 768 gives a scale of
    // 2/3, a width of about 683 and an offset of about -85.
    auto photo = drawNode(town, {kSide, kSide}, scale, {(kSide - window.width * scale) / 2, 0});
    for (Node* layer : hidden) layer->setVisible(true);
    return photo && photo->save(file);
}

}  // namespace

Phone::Phone(const std::string& folder) : server(folder), platform(server, folder)
{
    for (auto& contact : localContacts())
        platform.script.friends.push_back({contact.id, contact.name, contact.picture, contact.plays});
    Files::shared().takeWriteFailure();
    platform.showPage = [dialogs = dialogs](const std::string& text) { dialogs->showPage(text); };
    platform.photographTown = photographTown;
    // Goes through the same steps as a real pause, so the account is saved before `meanwhile`
    // runs.
    platform.interrupt = [this](const std::function<void()>& meanwhile) {
        focus(false);
        background();
        meanwhile();
        foreground();
        focus(true);
    };
}

Phone::~Phone() { TillhavenApplication::end(); }

void Phone::launch(int width, int height)
{
    TillhavenApplication::rendererResize(width, height);
    if (server.account().damagedCopy().empty()) return begin();
    PhoneDialogs::showTitle();
}

void Phone::begin()
{
    const Size window = Director::shared().getWinSize();
    platform.start();
    TillhavenApplication::rendererInit(static_cast<int>(window.width), static_cast<int>(window.height));
    focus(true);
}

void Phone::update()
{
    constexpr int kFramesBetweenLooks = 60;
    platform.update();
    if (!Application::shared()) return tellOfDamage();
    if (++frames_ % kFramesBetweenLooks == 0) watchSaving();
}

// Repeats a failed save until it works. The player is told once, when the town is open: a message on the
// loading screen would vanish with that screen.
void Phone::watchSaving()
{
    bool unsaved = false;
    for (SavedDocument* document : {static_cast<SavedDocument*>(&server.account()), &platform.memory()}) {
        if (!document->hasFailed()) continue;
        unsaved = true;
        document->save();
    }
    // Returning before the cause is taken leaves it waiting for a later look, when the town can
    // show it.
    if (!gameManager()->isDataReady() || uiManager()->hasLoadingScene()) return;
    const std::string cause = Files::shared().takeWriteFailure();
    if (!cause.empty() && !std::exchange(saidUnsaved_, true)) return say(StartText::kSavingFails, cause);
    // In a row without a failure; together they last longer than the pause between two attempts to save.
    constexpr int kLooksToRecover = 4;
    // Looks that go good, good, bad, good count 1, 2, 0, 1, so a brief success doesn't lead to a
    // second message.
    goodLooks_ = cause.empty() && !unsaved ? goodLooks_ + 1 : 0;
    if (goodLooks_ == kLooksToRecover) saidUnsaved_ = false;
}

void Phone::tellOfDamage()
{
    const LocalAccount& account = server.account();
    // Reached in each frame until the game begins. The check for an open page prevents a second
    // one; a page that vanished with its scene is opened again.
    if (account.damagedCopy().empty() || dialogs->showsPage()) return;
    const char* message = account.wasRestored() ? StartText::kTownRestored : StartText::kTownUnreadable;
    dialogs->showPage(formatText(dataManager()->getDefineString(message), account.damagedCopy()), [this] {
        server.account().forgetDamage();
        begin();
    });
}

void Phone::say(const std::string& key, const std::string& value)
{
    if (platform.showPage) platform.showPage(formatText(dataManager()->getDefineString(key), value));
}

void Phone::rendererLost()
{
    if (Application::shared()) TillhavenApplication::rendererInit(0, 0);
}

void Phone::backKey()
{
    // The empty text also runs the page's `read` callback, so this key on the page about the
    // damage starts the game.
    if (dialogs->showsPage()) return dialogs->showPage("");
    Director::shared().backKey();
}

void Phone::background()
{
    if (auto* app = Application::shared()) app->applicationDidEnterBackground();
    // Comes after the app's own handling, so that what the app changes in the account there is
    // saved too.
    server.account().save();
}

void Phone::foreground()
{
    platform.forgetAlarms();
    if (auto* app = Application::shared()) app->applicationWillEnterForeground();
}

void Phone::finish()
{
    // Requests come first, so that what they still change in the documents is saved.
    platform.finishRequests();
    server.account().finish();
    platform.memory().finish();
}

void Phone::focus(bool focused)
{
    if (auto* app = Application::shared()) app->applicationFocusChanged(focused);
}
