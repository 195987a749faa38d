#pragma once

#include "data/Prelude.h"

class MapObj;
class THArticle;

// Takes the player from a quest's window to where a task can be done.
class QuestLink {
public:
    enum class From { Detail, Weekly };

    QuestLink(THArticle& task, From window);
    ~QuestLink();
    void follow();  // closes the window, unless it has to ask first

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
    Ref<MapObj> object_;  // null when the link names none
    From window_;
};
