#pragma once

#include <string>

class MapObj;

// What a harvest yields. The inventory, the requests and the icons ask these functions. Call them after the
// rule has drawn the good crop or the guest's bonus, which the record keeps. Only the harvest of everything
// at once adds up its experience by itself, as it rounds the bonuses once for all objects
// (TownFieldLayerBulk.cpp).
int harvestAmount(const MapObj* harvested);
int harvestExperience(const MapObj* harvested);  // with the bonuses of clothes and upgrades; 0 for a vault
std::string harvestProduct(const MapObj* harvested);  // "id|amount"; money has its letter in place of the id
