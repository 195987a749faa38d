#include "kit/Folders.h"

namespace testkit {

std::string appFolder() { return TILLHAVEN_APP_FOLDER; }
std::string sourceFolder() { return TILLHAVEN_SOURCE; }
std::string programFolder() { return TILLHAVEN_PROGRAMS; }

}  // namespace testkit
