#pragma once

#include <string>

// Where this build's files lie. None ends in a separator.
namespace testkit {

std::string appFolder();
std::string sourceFolder();
std::string programFolder();

}  // namespace testkit
