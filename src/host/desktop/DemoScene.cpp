/*
 * Builds one scene that tries out the engine: a moving tile map with plants, greetings in several
 * scripts, jumping coins and a button that counts its clicks. init first unpacks the map's
 * pictures from the app package into a demo folder, then adds the parts from back to front. A part
 * whose picture can't be made is left out, and the rest still appears.
 */
#include "host/desktop/DemoScene.h"

#include "engine/input/Menu.h"
#include "engine/io/Files.h"
#include "engine/scene/Director.h"
#include "engine/scene/Label.h"
#include "engine/scene/TileMap.h"

using namespace engine;

namespace {

const char* const kGround = "1101_60.tmx";
const char* const kGroundTiles = "1101_tiles.png";

struct Plant {
    const char* picture;
    int column, row;
};
const Plant kPlants[] = {{"100_1.png", 29, 29}, {"401.png", 34, 29}, {"301.png", 29, 34},
                         {"201.png", 24, 30},   {"203.png", 26, 27}, {"207.png", 38, 27},
                         {"204.png", 25, 38},   {"101.png", 34, 34}, {"105.png", 37, 34},
                         {"107.png", 34, 37},   {"109.png", 37, 37}, {"202.png", 30, 40}};

struct Greeting {
    const char* text;
    const char* font;
};
const char* const kWide = "SourceHanSansK-Bold.otf";
const Greeting kGreetings[] = {{"Welcome to the village!", kWide},
                               {"마을에 오신 것을 환영합니다!", kWide},
                               {"欢迎来到村庄！", kWide},
                               {"村へようこそ！", kWide},
                               {"ยินดีต้อนรับสู่หมู่บ้าน!", "NotoSansThai-Bold.ttf"}};

const char* const kCoins[] = {"C_StatusIcon_Gold+@2x.png", "C_StatusIcon_heart+@2x.png",
                              "C_StatusIcon_Clover+@2x.png", "C_StatusIcon_Cash+@2x.png"};

// The game's pictures lie in the app package, from which the game unpacks them on its first run. This scene
// takes the few that it shows into a folder of its own.
std::string demoFolder() { return Files::shared().writablePath() + "demo/"; }

void unpackPictures()
{
    const std::string archive = demoFolder() + "pictures.zip";
    ZipReader package, pictures;
    // The pictures lie in an archive within the package, so the inner one is first written out as
    // a file of its own, opened from there and removed at the end. Without it nothing is unpacked.
    if (!package.open(Files::shared().packagePath()) ||
        package.find("assets/defaultassets.zip") != ZipReader::Step::Entry)
        return;
    Files::shared().write(archive, package.readEntry().value_or(""));
    auto take = [&](const std::string& name) {
        if (pictures.find(name) == ZipReader::Step::Entry)
            Files::shared().write(demoFolder() + name, pictures.readEntry().value_or(""));
    };
    if (pictures.open(archive)) {
        take(kGround);
        take(kGroundTiles);
        for (const Plant& plant : kPlants) take(plant.picture);
    }
    Files::shared().remove(archive);
}

class DemoScene : public Scene {
public:
    bool init() override
    {
        Scene::init();
        // The add methods place their nodes by this size, so it must be known before they run.
        window_ = getContentSize();
        // Added first, so that it lies behind everything else.
        addChild(make<ColorLayer>(Color{126, 196, 214}, 255));
        unpackPictures();
        addGround();
        addGreetings();
        addCoins();
        addButton();
        return true;
    }

private:
    void addGround()
    {
        auto map = make<TileMap>(demoFolder() + kGround);
        if (!map) return;
        const Size size = map->getContentSize();
        for (const Plant& plant : kPlants) {
            auto sprite = make<Sprite>(demoFolder() + plant.picture);
            if (!sprite) continue;
            sprite->setAnchorPoint({0.5f, 0});
            sprite->setPosition(map->tileTop(plant.column + 1, plant.row + 1) - Point{0, 22});
            // The sum of column and row orders the plants, so that nearer ones cover those behind:
            // 29 + 29 = 58 lies below 37 + 37 = 74.
            map->addChild(sprite, plant.column + plant.row);
        }
        // Starts 150 left of the centre because the movement goes 300 to the right: the map swings
        // evenly from 150 left to 150 right. The two moves cancel out, so it doesn't drift however
        // long it runs.
        map->setPosition((window_.width - size.width) / 2 - 150, (window_.height - size.height) / 2);
        map->runAction(forever(sequence({moveBy(6, {300, 60}), moveBy(6, {-300, -60})})));
        addChild(map);
    }

    void addGreetings()
    {
        float y = window_.height - 20;
        for (const Greeting& greeting : kGreetings) {
            TextStyle style;
            style.font = greeting.font;
            style.size = 28;
            auto label = make<Sprite>(outlinedText(greeting.text, style, kWhite, {84, 56, 66}, 3));
            if (!label) continue;
            label->setAnchorPoint({0, 1});
            label->setPosition(24, y);
            addChild(label);
            // Reached only when a label was added, so a missing one leaves no gap. The tops lie
            // 20, 60, 100 and so on below the window's upper edge.
            y -= 40;
        }
    }

    void addCoins()
    {
        float x = window_.width - 40;
        for (const char* picture : kCoins) {
            auto coin = make<Sprite>(std::string(picture));
            if (!coin) continue;
            coin->setPosition(x, window_.height - 90);
            // Both actions end where they began, a jump without distance and a full turn, so the
            // loop of 1.6 seconds repeats without a jolt.
            coin->runAction(forever(sequence({jumpBy(0.8f, {}, 40, 1), rotateBy(0.8f, 360)})));
            addChild(coin);
            // The row grows to the left from the right edge, at 40, 100, 160 and 220 when all four
            // pictures load.
            x -= 60;
        }
    }

    void addButton()
    {
        auto button = make<ImageItem>("notifSelect_btnOk_D@2x.png", "notifSelect_btnOk_P@2x.png",
                                      ItemCall(this, &DemoScene::count));
        // Without the button there is no counter either; count() can't be called then, as the
        // button is what calls it.
        if (!button) return;
        button->setPosition(window_.width / 2, 70);
        addChild(make<Menu>(std::vector<Ref<MenuItem>>{button}));
        TextStyle style;
        style.size = 32;
        counter_ = make<Label>("0", style);
        counter_->setPosition(window_.width / 2, 130);
        counter_->setColor({84, 56, 66});
        addChild(counter_);
    }

    // Raised before it is shown, so the first click changes "0" to "1".
    void count() { counter_->setString(format("%d", ++taps_)); }

    Size window_;
    Ref<Label> counter_;
    int taps_ = 0;
};

}  // namespace

Ref<Scene> makeDemoScene() { return make<DemoScene>(); }
