/*
 * Checks that a touch hits an object only inside the outline stored for its picture in
 * Object_HitRange.plist, and that some animated objects use the outline of their shop picture
 * instead. Each test builds its own World or Player and writes its files there before it asks the
 * shared HitRangeManager. The touch points are chosen so that the result tells which outline was
 * used.
 */
#include "town/objects/HitRangeManager.h"

#include <gtest/gtest.h>

#include "data/files/AESUtil.h"
#include "engine/io/Files.h"
#include "kit/Player.h"
#include "town/objects/TillhavenObject.h"

namespace {

using testkit::Player;

// Three outlines: 0 is a triangle with its right angle at the origin, mill a thin triangle between
// y = 10 and y = 40, and mill_Shop a full square of 100 by 100.
const char kOutlines[] = R"(<?xml version="1.0"?><plist><dict>
    <key>0</key><array><dict><key>x</key><string>0</string><key>y</key><string>0</string></dict>
        <dict><key>x</key><string>100</string><key>y</key><string>0</string></dict>
        <dict><key>x</key><string>0</string><key>y</key><string>100</string></dict></array>
    <key>mill</key><array><dict><key>x</key><string>0</string><key>y</key><string>10</string></dict>
        <dict><key>x</key><string>100</string><key>y</key><string>40</string></dict>
        <dict><key>x</key><string>50</string><key>y</key><string>20</string></dict></array>
    <key>mill_Shop</key><array><dict><key>x</key><string>0</string><key>y</key><string>0</string></dict>
        <dict><key>x</key><string>100</string><key>y</key><string>0</string></dict>
        <dict><key>x</key><string>100</string><key>y</key><string>100</string></dict>
        <dict><key>x</key><string>0</string><key>y</key><string>100</string></dict></array>
    </dict></plist>)";

class Mill : public TillhavenObject {
public:
    using TillhavenObject::TillhavenObject;
    // The fixed name ties every Mill to the outlines mill and mill_Shop, whatever object it shows.
    std::string getSpriteFrameName(bool) const override { return "mill"; }
};

TEST(HitRange, OnlyTouchesInsideTheDrawnShapeHitTheObject)
{
    testkit::World world;
    world.writeFile("assets/Object_HitRange.plist", kOutlines);
    auto* ranges = HitRangeManager::shareInstance();
    auto field = make<Node>();
    field->setTag(101);
    field->setContentSize({100, 100});
    // Inside the triangle x + y stays below 100: (10, 20) gives 30, (90, 20) gives 110.
    EXPECT_TRUE(ranges->DoIsHitRange({10, 20}, field, false));
    EXPECT_FALSE(ranges->DoIsHitRange({90, 20}, field, false));
    // The last argument mirrors the shape, x becoming 100 - x, so the results of the two points
    // are swapped.
    EXPECT_FALSE(ranges->DoIsHitRange({10, 20}, field, true));
    EXPECT_TRUE(ranges->DoIsHitRange({90, 20}, field, true));
    // The lower edge lies outside, the upper one inside.
    EXPECT_FALSE(ranges->DoIsHitRange({10, 0}, field, false));
    // 0.5 + 99 = 99.5 lies just within the slanted edge.
    EXPECT_TRUE(ranges->DoIsHitRange({0.5f, 99}, field, false));
    EXPECT_FALSE(ranges->DoIsHitRange({10, 20}, nullptr, false));
    // The outline reaches from 10 to 40, but the expected height is 20, the y of its last point.
    EXPECT_EQ(ranges->getObjectHeight("mill"), 20);
    EXPECT_EQ(ranges->getObjectHeight("unknown"), 0);
}

// A row of the animation table: art kind, animation kind, animation id.
Ref<Object> animation(int kind)
{
    std::string row(360, '\0');
    // Each number takes four bytes, so the animation kind starts at byte 4; the kinds used here
    // fit into its lowest byte.
    row[4] = static_cast<char>(kind);
    return make<Data>(row);
}

TEST(HitRange, AnObjectWithMovingPartsUsesItsShopPicturesOutline)
{
    Player player;
    player.writeFile("assets/Object_HitRange.plist", kOutlines);
    auto animations = make<Dictionary>();
    animations->set("7", animation(91));
    animations->set("8", animation(3));
    player.writeFile("assets/8velk.thd", AESUtil().getEncryptWithRandomKey(writePropertyList(animations)));
    // Art 7 leads to animation kind 91 and art 8 to kind 3, while art 9 has no row in the
    // animation table.
    player.writeObjects({"id=140 type=4 art=7", "id=141 type=4 art=8", "id=142 type=4 art=9"});
    player.writeObjects({"id=100 type=11 art=7"}, "3velk.thd");
    player.login();
    auto isHit = [](const Ref<MapObj>& object) {
        auto mill = make<Mill>(object.get());
        auto picture = make<Node>();
        picture->setContentSize({100, 100});
        mill->addChild(picture);
        // (5, 90) lies inside mill_Shop but outside mill, so a hit proves that the shop picture's
        // outline was used. The local mill keeps the picture's parent alive during the call.
        return HitRangeManager::shareInstance()->isHit({5, 90}, picture, object);
    };
    EXPECT_TRUE(isHit(MapObj::mapObjWithID(140)));
    EXPECT_FALSE(isHit(MapObj::mapObjWithID(141)));
    EXPECT_FALSE(isHit(MapObj::mapObjWithID(142)));
    auto house = dataManager()->getHouseUpgradeInfo(0);
    // The house has art 7 like object 140, but the level counts too: it misses at 6 and hits at 7.
    dataManager()->setHouseLevel("6");
    EXPECT_FALSE(isHit(house));
    dataManager()->setHouseLevel("7");
    EXPECT_TRUE(isHit(house));
}

TEST(HitRange, WithoutTheOutlineFileNoTouchHits)
{
    testkit::World world;
    auto field = make<Node>();
    field->setTag(101);
    // Without outlines a touch at the node's own corner misses, and the height below is 0 rather
    // than an error.
    EXPECT_FALSE(HitRangeManager::shareInstance()->DoIsHitRange({0, 0}, field, false));
    EXPECT_EQ(HitRangeManager::shareInstance()->getObjectHeight("0"), 0);
}

}  // namespace
