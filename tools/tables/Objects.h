#pragma once

#include <map>
#include <string>
#include <utility>
#include <vector>

#include "Source.h"

class Writer;

struct Catalogue {
    std::map<std::string, Row> objects;                               // by id
    std::map<std::string, std::map<std::string, std::string>> names;  // in English, by table of names and key
};

std::vector<std::pair<int, int>> foodsOf(const Row& row);  // what it takes: goods and their number

// Everything that an object's one line says: catalogue, shops, products, houses, skins, landmarks.
Catalogue writeObjects(const std::string& tables, const Writer& writer);
