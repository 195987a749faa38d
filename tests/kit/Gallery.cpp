#include "kit/Gallery.h"

#include <cxxabi.h>

#include <cmath>
#include <filesystem>

#include "engine/core/Text.h"
#include "engine/graphics/Renderer.h"
#include "engine/scene/Director.h"
#include "ui/screens/UIManager.h"

namespace testkit {

namespace fs = std::filesystem;

namespace {

const char* const folder = std::getenv("TILLHAVEN_GALLERY");

Size pictureSize()
{
    const std::string name = fs::path(folder).filename();
    return {toFloat(name), toFloat(name.substr(name.find('x') + 1))};
}

// Tests run side by side: making a folder of its name claims a class.
void claimNewClasses(const Node* node, std::string& first)
{
    if (!node->isVisible()) return;
    const std::string name = classOf(*node);
    if (!contains(name, "::") && fs::create_directories(fs::path(folder) / ".seen" / name) && first.empty())
        first = name;
    for (auto& child : node->getChildren()) claimNewClasses(child, first);
}

}  // namespace

std::string classOf(const Node& node)
{
    const std::unique_ptr<char, decltype(&std::free)> name(
        abi::__cxa_demangle(typeid(node).name(), nullptr, nullptr, nullptr), std::free);
    return name.get();
}

Size gallery::windowFor(Size usual)
{
    if (!folder) return usual;
    return {std::round(usual.height * pictureSize().width / pictureSize().height), usual.height};
}

void gallery::look()
{
    Scene* scene = folder ? Director::shared().getRunningScene() : nullptr;
    if (!scene || uiManager()->getIndicatorView()) return;
    std::string name;
    claimNewClasses(scene, name);
    if (name.empty()) return;
    if (auto picture =
            drawNode(scene, pictureSize(), pictureSize().height / Director::shared().getWinSize().height))
        picture->save(fs::path(folder) / (name + ".png"));
}

}  // namespace testkit
