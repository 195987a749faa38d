/*
 * Checks that particles stay where they were emitted when their source moves on, and that they
 * fade, by looking for visible pixels in a drawn picture.
 */
#include "engine/scene/Particles.h"

#include "Pictures.h"
#include "Stage.h"

using namespace engine;

namespace {

class Particles : public Stage {
protected:
    // Whether anything is visible within 100 units of this point.
    bool isLitAround(Point middle)
    {
        // Shifts the scene so that this point lands in the middle of the 200 × 200 picture: for
        // (500, 100) the shift is (-400, 0).
        auto shot = drawNode(scene, {200, 200}, 1, Point{100, 100} - middle);
        for (int y = 0; y < 200; ++y) {
            for (int x = 0; x < 200; ++x) {
                if (at(shot, x, y).a > 0) return true;
            }
        }
        return false;
    }
};

TEST_F(Particles, ParticlesStayBehindTheirSourceAndFade)
{
    TextureCache::shared().add("star", make<Texture>(stripes(8, 8, {kRed})));
    auto source = make<ParticleFlower>("star");
    ASSERT_TRUE(source);
    source->setPosition(100, 100);
    scene->addChild(source);
    EXPECT_FALSE(isLitAround({100, 100}));
    frames(20);
    EXPECT_TRUE(isLitAround({100, 100}));

    source->setPosition(500, 100);
    frames(20);
    // Shortly after the move the old particles are still visible beside the new ones. After 60
    // more frames only those at the source are.
    EXPECT_TRUE(isLitAround({100, 100}) && isLitAround({500, 100}));
    frames(60);
    EXPECT_FALSE(isLitAround({100, 100}));
    EXPECT_TRUE(isLitAround({500, 100}));
    EXPECT_FALSE(make<ParticleFlower>("missing.png"));
}

}  // namespace
