/*
 * Turns bare sound names into file names and hands them to the shared Audio object. The two name
 * lists are used for loading ahead, while playing accepts other names as well. Player settings are
 * read from the data manager at the moment of a call, so a switched setting takes effect with the
 * next sound. Nothing is remembered here between calls.
 */
#include "data/util/SoundUtil.h"

#include "data/store/DataManager.h"
#include "engine/io/Audio.h"

namespace {

// A track that is missing here can still be played by name; it just isn't loaded ahead.
constexpr const char* kMusic[] = {"BGM", "BGM_fr"};
constexpr const char* kEffects[] = {
    "11",
    "114",
    "115",
    "12",
    "135",
    "14",
    "142",
    "149",
    "15",
    "UI_click",
    "UI_finish",
    "UI_notice_NPC",
    "UI_notice_choose",
    "UI_notice_side_close",
    "UI_notice_side_open",
    "effect_Achieve",
    "effect_Cleaning",
    "effect_ExpUP",
    "effect_ExpandMap",
    "effect_FactoryStart",
    "effect_GoldDown",
    "effect_GoldUp",
    "effect_GoodCrop",
    "effect_HeartBalloon",
    "effect_HeartDown",
    "effect_HeartUp",
    "effect_ItemDrop",
    "effect_LevelUp",
    "effect_LoadErr",
    "effect_Loading",
    "effect_Peel",
    "effect_Plowing",
    "effect_Return",
    "effect_SeedDown",
    "effect_SeedUp",
    "effect_Seeding",
    "effect_Stretch",
    "effect_TouchGauge",
    "effect_TouchGaugeFull",
    "effect_UpgradeHouse",
    "effect_UpgradeFactory",
    "effect_Watering",
    "effect_buildComplete",
    "effect_building",
    "effect_buildingStart",
    "effect_getVillager",
    "effect_obj_factory",
    "effect_obj_restaurant",
    "effect_obj_villager_badRemove",
    "effect_obj_villager_handlingDown",
    "effect_obj_villager_handlingUp",
    "effect_obj_villager_handling_MA",
    "effect_obj_villager_handling_MA2",
    "effect_obj_villager_handling_ML",
    "effect_obj_villager_handling_ML2",
    "effect_obj_villager_handling_WA",
    "effect_obj_villager_handling_WL",
    "effect_obj_villager_handling_WL2",
    "effect_obj_villager_handling_WL3",
    "effect_obj_villager_handling_cat",
    "effect_obj_villager_handling_dog",
    "effect_obj_villager_peace",
    "effect_obj_villager_satisfaction",
    "effect_once_clean",
    "effect_once_complete",
    "effect_once_harvest",
    "effect_once_water",
    "effect_quest_accept",
    "effect_quest_complete",
    "effect_screenshot",
    "effect_vaulting",
    "effect_vaultstart",
    "effect_vaultharvest",
};
// Whoever adds or removes a name has to change this number too, or the build stops. That catches
// an entry lost by accident.
static_assert(std::size(kEffects) == 73);

// Names are passed around without the extension; a caller that adds ".ogg" itself would end up
// with "UI_click.ogg.ogg".
std::string fileOf(const std::string& name) { return name + ".ogg"; }

}  // namespace

void SoundUtil::preLoadAll()
{
    // Music and effects go through different calls of Audio, which is why there are two lists.
    for (auto* name : kMusic) Audio::shared().preloadMusic(fileOf(name));
    for (auto* name : kEffects) preLoad(name);
}

void SoundUtil::preLoad(const std::string& name) { Audio::shared().preloadEffect(fileOf(name)); }
void SoundUtil::unloadEffect(const std::string& name) { Audio::shared().unloadEffect(fileOf(name)); }

void SoundUtil::playSound(const std::string& name)
{
    // The setting is tested here and not in playEffect, so calling playEffect directly bypasses
    // it.
    if (dataManager()->getEffMode()) playEffect(name);
}

void SoundUtil::playEffect(const std::string& name) { Audio::shared().playEffect(fileOf(name)); }

void SoundUtil::playBGM(const std::string& name)
{
    // The setting is read just when music starts. Switching it off later doesn't end a running
    // track by itself; that takes stopBGM. The second argument asks for the track to loop.
    if (dataManager()->getBGMMode()) Audio::shared().playMusic(fileOf(name), true);
}

void SoundUtil::stopBGM() { Audio::shared().stopMusic(); }
