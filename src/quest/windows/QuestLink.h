#pragma once

#include "data/Prelude.h"

class MapObj;
class THArticle;

// Leads to where the player can do a quest's task: an object of the town, or else a window.
class QuestLink {
public:
    enum class From { Detail, Weekly };

    QuestLink(THArticle& task, From window);
    ~QuestLink();
    void follow();  // closes the quest's window, unless the player must confirm something first

    static void openShop(int objectId, OBJECT_TYPE type);
    static void openUnionShop(int objectId, OBJECT_TYPE type);

private:
    static void closeWindow(From window);
    void goToObject(bool showsInfo);
    void goToStorageOrShop(bool onlyItself);
    void goToInventory();
    void goToBoxes();
    void goToPackages();
    void goToKitchen();

    Ref<THArticle> task_;
    Ref<MapObj> object_;  // null when the link names no object
    From window_;
};
