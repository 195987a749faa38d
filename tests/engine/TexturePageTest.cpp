#include <gtest/gtest.h>

#include "Pictures.h"
#include "engine/scene/Director.h"
#include "engine/scene/Sprite.h"
#include "kit/Game.h"

using namespace engine;

namespace {

constexpr int kWidth = 640, kHeight = 480;

// A frame inside a frame: a pixel that is missing at an edge shows, and so does one of a neighbour.
Ref<Image> framed(int number)
{
    const int width = 3 + number * 7 % 60, height = 3 + number * 13 % 50;
    auto image = make<Image>(width, height);
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            const bool isEdge = x == 0 || y == 0 || x == width - 1 || y == height - 1;
            const auto inside = uint8_t(number * 37);
            const uint8_t pixel[] = {uint8_t(isEdge ? 255 : inside), uint8_t(number * 91),
                                     uint8_t(isEdge ? 0 : 255 - inside), uint8_t(number % 3 ? 255 : 140)};
            std::copy_n(pixel, 4, image->pixel(x, y));
        }
    }
    return image;
}

int mostDifferent(const Ref<Image>& one, const Ref<Image>& other)
{
    int most = 0;
    for (size_t i = 0; i < one->pixels().size(); ++i)
        most = std::max(most, std::abs(one->pixels()[i] - other->pixels()[i]));
    return most;
}

}  // namespace

// In the frame that first shows a picture it is drawn by itself, and together with the others from the next
// one on.
TEST(TexturePage, PicturesLookTheSameAloneAndTogether)
{
    testkit::World world({kWidth, kHeight});
    Screen screen(kWidth, kHeight);
    auto scene = make<Scene>();
    Director::shared().replaceScene(scene);
    for (int round = 0; round < 8; ++round) {
        SCOPED_TRACE(round);
        scene->removeAllChildren();
        for (int i = 0; i < 150; ++i) {
            auto sprite = make<Sprite>(framed(round * 150 + i));
            sprite->setPosition(float(i * 97 % kWidth), float(i * 61 % kHeight));
            sprite->setScale(0.4f + float(i % 9) * 0.45f);
            sprite->setFlipX(i % 2);
            scene->addChild(sprite);
        }
        const Ref<Image> alone = drawWindow();
        world.frames(round % 2 ? 2 : 70);
        EXPECT_LE(mostDifferent(alone, drawWindow()), 2);
    }
}
