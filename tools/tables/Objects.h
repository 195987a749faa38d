#pragma once

#include <map>
#include <string>
#include <utility>
#include <vector>

#include "Source.h"

class Writer;

struct Catalogue {
    std::map<std::string, Row> objects;                               // by object id
    std::map<std::string, std::map<std::string, std::string>> names;  // English names, by table and key
};

std::vector<std::pair<int, int>> foodsOf(const Row& row);  // the ingredients of a product, with their amounts

// Writes everything that the line of an object defines: catalogue, shops, products, houses, skins and
// landmarks.
Catalogue writeObjects(const std::string& tables, const Writer& writer);
