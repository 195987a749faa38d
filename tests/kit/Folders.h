#pragma once

#include <string>

// The folders of this build. The paths don't end in a separator.
namespace testkit {

std::string appFolder();
std::string sourceFolder();
std::string programFolder();

std::string quoted(const std::string& path);  // as one word for a shell

}  // namespace testkit
