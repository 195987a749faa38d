/*
 * Saves a picture of the whole town as a JPEG file and hands it to the album. captureToAlbum opens
 * the native dialog, has drawTown paint the layers off screen, and stores the result under a name
 * from newFile. An empty path tells the caller that nothing was saved.
 */
#include "game/flow/ScreenShot.h"

#include "data/store/DataManager.h"
#include "engine/graphics/Image.h"
#include "engine/graphics/Renderer.h"
#include "game/bridge/NativeBridge.h"
#include "town/layers/TownBackgroundLayer.h"
#include "town/layers/TownFieldLayer.h"
#include "town/layers/TownTileLayer.h"
#include "town/scenes/TownScene.h"
#include "ui/screens/UIManager.h"

namespace {

constexpr Size kAroundTheMap = {460, 780};

// Draws the town's own layers, without panels and HUD. Afterwards the camera returns to its former position.
Ref<Image> drawTown(TownScene& town)
{
    auto* background = town.getBgLayer();
    auto* tiles = town.getTileLayer();
    auto* field = town.getFdLayer();
    // Only the background's scale and position are kept, because follow makes the tiles and the
    // field take theirs from it. It must therefore run after each change to the background.
    const float scale = background->getScale();
    const Point position = background->getPosition();
    auto follow = [&] {
        background->syncScaleAndPos();
        tiles->setPositionByBG();
        field->setPositionByBG();
    };

    field->hideMultiTownMenu();
    const Size map = tiles->unscaledMapSize();
    const Size whole = {map.width + kAroundTheMap.width, map.height + kAroundTheMap.height};
    const float factor = ScreenShot::getScaleFactor(whole);
    const Size size = whole * factor;
    background->setScale(factor);
    background->setScreenShotPosition(size);
    follow();
    auto picture = Renderer::shared().paint(size, true, {}, {}, [&] {
        background->visit();
        tiles->visit();
        field->visit();
    });
    background->setScale(scale);
    background->setPosition(position);
    follow();
    field->showMultiTownMenu();
    return picture;
}

std::string newFile()
{
    std::string folder = tovakStringCallbackJNIString("common_get_sdcard_directory") + "/tovak/Tillhaven/";
    tovakCallbackJNISS("common_mkdir", folder);
    return folder + std::to_string(dataManager()->getServerTimeByMSec()) + ".jpg";
}

}  // namespace

float ScreenShot::getScaleFactor(Size size)
{
    constexpr int kLargest = 2048;
    const auto limit = static_cast<float>(std::min(kLargest, Renderer::shared().maxTextureSize()));
    // One factor for both sides keeps the proportions, and the cap of 1 prevents enlarging. A map
    // of 3636 x 1268 becomes 4096 x 2048 with its surroundings. With a limit of 2048 the factor is
    // 0.5 and the picture 2048 x 1024.
    return std::min(1.0f, limit / std::max(size.width, size.height));
}

std::string ScreenShot::captureToAlbum(bool keepDialog)
{
    Ref<TownScene> town = uiManager()->getTownScene();
    if (!town) return {};
    tovakCallbackJNIString("album_show_dialog");
    auto picture = drawTown(*town);
    std::string path = newFile();
    const bool saved = picture && picture->save(path);
    if (saved) tovakCallbackJNISS("album_save", path);
    // A failed capture closes the dialog even if keepDialog is set, so it can't stay open over a
    // picture that doesn't exist.
    if (!saved || !keepDialog) tovakCallbackJNIString("album_close_dialog");
    return saved ? path : std::string();
}
