// Checks that every object in the game's tables has the pictures that the town, the shops and the inventory
// show for its type.

#include <gtest/gtest.h>

#include <map>

#include "data/codes/ObjectTypes.h"
#include "data/codes/ShopCodes.h"
#include "data/records/MapObj.h"
#include "data/util/Util.h"
#include "engine/core/Text.h"
#include "engine/io/Files.h"
#include "tools/AppPackage.h"

namespace {

using namespace engine;

// These three are compared with getObjType() like the ot... codes: all of them are keys of
// kPictures, and kTheme is also one of the types that the outline test skips.
constexpr int kTheme = 20, kGoldPack = 2001, kHeartPack = 2002;

// %r: the object's picture number, %o: the object's id, %s: its size in tiles.
const std::map<int, std::vector<const char*>> kPictures = {
    {otEmptyField, {"%r.png"}},
    {otCrop, {"%r_1.png", "%r.png", "%r_2.png"}},
    {otTree, {"%r_1.png", "%r.png", "%r_2.png"}},
    {otShed, {"%r.png", "Building_%s_01.png", "Building_%s_02.png"}},
    {otFactory, {"%r.png", "Building_%s_01.png", "Building_%s_02.png"}},
    {otThemePark, {"%r.png", "Building_%s_01.png", "Building_%s_02.png"}},
    {otVault, {"%r.png"}},
    {otCookRoom, {"%r.png"}},
    {otTile, {"%r_01.png", "%r_20.png", "Bg_%r@2x.png"}},
    {otMyHouse, {"%r_1.png", "%r_8.png"}},
    {otBackground, {"%r.png", "%r_c.png", "Bg_%r@2x.png"}},
    {otFieldScenery, {"%r_12.tmx", "%r_c.png", "Bg_%r@2x.png"}},
    {kTheme, {"Theme_%r@2x.png"}},
    {otFieldMap, {}},
    {otProduct, {"%o@2x.png"}},
    {otRecipe, {"%r@2x.png"}},
    {otCashPack, {"Cash_%r@2x.png"}},
    {kGoldPack, {"Gold_%r@2x.png"}},
    {kHeartPack, {"Heart_%r@2x.png"}},
    {otCashCoupon, {"%r@2x.png"}},
    {otCoupon, {"%r@2x.png"}},
    {otUnionCoupon, {"%r@2x.png"}},
};

}  // namespace

// Looks up the object's type in kPictures, fills in the names found there and asks the package for
// each. A type without an entry still needs "%r.png", whereas an entry with an empty list, like
// that of otFieldMap, needs nothing.
TEST(ObjectPictures, AreInTheApp)
{
    AppPackage package;
    std::string missing;
    for (const char* name : {"1velk.thd", "31velk.thd"}) {
        auto table = Util::loadObjectList(package.unpack(name));
        // Without this check an empty table would pass, because the loop below would have nothing
        // to look at.
        ASSERT_TRUE(table && table->count() > 0) << name;
        for (const auto& entry : *table) {
            auto* object = as<MapObj>(entry);
            auto found = kPictures.find(object->getObjType());
            const auto names = found == kPictures.end() ? std::vector<const char*>{"%r.png"} : found->second;
            // Takes a copy, because the placeholders are replaced in it and the strings in
            // kPictures must stay as they are. Inside this loop the copy hides the name of the
            // table.
            for (std::string name : names) {
                name = replaceAll(name, "%r", std::to_string(object->getRes_id()));
                name = replaceAll(name, "%o", std::to_string(object->getObjID()));
                // For example, an otShed with picture 12 and a size of 2x3 tiles needs 12.png,
                // Building_2_3_01.png and Building_2_3_02.png.
                name = replaceAll(name, "%s",
                                  formatText("%d_%d", object->getObjWidth(), object->getObjHeight()));
                if (!package.has(name)) missing += formatText("object %d: %s\n", object->getObjID(), name);
            }
        }
    }
    // The faults are gathered and compared at the end, so that one run lists every missing picture
    // and not just the first.
    EXPECT_EQ(missing, "");
}

// A tap finds an object by its outline. Some kinds of animation need a second picture with an outline, and a
// factory without any animation can't be placed.
TEST(ObjectPictures, OutlinesAndAnimationsAreInTheApp)
{
    AppPackage package;
    auto objects = Util::loadObjectList(package.unpack("1velk.thd"));
    auto outlines = readDictionary(package.unpack("Object_HitRange.plist"));
    auto animations = Util::DoloadArrayContentFromFileDicArray(package.unpack("8velk.thd"));
    ASSERT_TRUE(objects && outlines && animations);
    for (const auto& entry : *objects) {
        auto* object = as<MapObj>(entry);
        const int type = object->getObjType();
        const std::string picture = std::to_string(object->getRes_id());
        const bool still = type == otFieldMap || type == otRecipe || type == otTile || type == kTheme;
        // The comparison relies on the numeric order of the type codes: whatever lies above
        // otThemePark needs no outline here. A new type of building with a higher code would be
        // skipped without notice.
        if (type > otThemePark || still || type == otMyHouse) continue;
        EXPECT_TRUE(outlines->has(picture)) << object->getObjID();
        // Outlines and animations are both found by the picture number, not by the object's id.
        // The pointer is null for a picture without an animation, which is a fault only for the
        // two types below.
        auto* animation = animations->get<Data>(picture);
        if (type == otFactory || type == otThemePark) {
            EXPECT_TRUE(animation) << object->getObjID();
        }
        // The fifth byte of the animation's data is its kind. An object without an animation gets
        // 0 and so needs no second outline. With picture 12 and kind 7, both "12" and "12_Shop"
        // must have one.
        const int kind = animation ? animation->bytes()[4] : 0;
        if (kind == 1 || kind == 7 || kind == 9 || kind == 91) {
            EXPECT_TRUE(outlines->has(picture + "_Shop")) << object->getObjID();
        }
    }
}

// Floor tiles are only placed on odd columns and rows, so each must cover two by two tiles.
TEST(FloorTiles, EachCoversTwoByTwoTiles)
{
    AppPackage package;
    auto objects = Util::loadObjectList(package.unpack("1velk.thd"));
    ASSERT_TRUE(objects);
    for (const auto& entry : *objects) {
        auto* object = as<MapObj>(entry);
        if (object->getObjType() != otTile) continue;
        EXPECT_EQ(object->getObjWidth(), 2) << object->getObjID();
        EXPECT_EQ(object->getObjHeight(), 2) << object->getObjID();
    }
}

TEST(VillagerPictures, AreInTheApp)
{
    AppPackage package;
    // This list is read and parsed directly, without unpack() as for the .thd tables. The variable
    // lists must live as long as the loop, since villagers is a plain pointer to an array in it.
    auto lists = as<Dictionary>(parsePropertyList(package.read("en_Villagers.plist")));
    auto* villagers = lists ? lists->array("1") : nullptr;
    ASSERT_TRUE(villagers && villagers->count() > 0);
    std::string missing;
    for (const auto& entry : *villagers) {
        const std::string id = as<Dictionary>(entry)->text("id");
        for (const char* name : {"Villager_%s.png", "Villager_%s.plist", "VillagerItem_%s.png"})
            if (!package.has(formatText(name, id))) missing += formatText(name, id) + "\n";
    }
    EXPECT_EQ(missing, "");
}
