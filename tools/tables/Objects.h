#pragma once

#include <map>
#include <string>

class Writer;

// Everything that is told of an object in its one line: catalogue, shops, products, houses, skins, landmarks. Gives the
// English names by table of names and key.
std::map<std::string, std::map<std::string, std::string>> writeObjects(const std::string& tables, const Writer& writer);
