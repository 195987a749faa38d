#include "engine/Node.h"

#include <gtest/gtest.h>

#include "engine/Director.h"

using namespace engine;

TEST(Node, Smoke)
{
    Director::renew();
    auto scene = make<Scene>();
    Director::shared().replaceScene(scene);
    auto node = make<Node>();
    scene->addChild(node, 1, 5);
    node->runAction(moveBy(1, {10, 0}));
    for (int i = 0; i < 60; ++i) Director::shared().step(1 / 60.0f);
    EXPECT_EQ(node->getPosition(), (Point{10, 0}));
    puts(Director::shared().printTree().c_str());
    Director::renew();
}
