#include "kit/Gallery.h"

#include <cxxabi.h>

#include <filesystem>
#include <fstream>
#include <regex>
#include <set>

#include "engine/core/Text.h"
#include "engine/graphics/Renderer.h"
#include "engine/scene/Director.h"
#include "town/layers/TownFieldLayer.h"
#include "ui/screens/UIManager.h"

namespace testkit {

namespace fs = std::filesystem;

namespace {

const char* const folder = std::getenv("TILLHAVEN_GALLERY");

// Tests run side by side: whoever makes the folder of a name has seen it first.
bool claim(const std::string& name)
{
    static std::set<std::string> tried;
    return tried.insert(name).second && fs::create_directories(fs::path(folder) / ".seen" / name);
}

// The picture's name, if it tells one look of a window from another: a chosen tab, a button, a backdrop, the
// sign of an empty list.
std::string tellingPicture(const Node& node)
{
    static const std::regex kTelling(R"((?:.*/)?(?:JP_)?(\w*(?:_[oO]n|_btn\w+_D|[bB]g\w*|[dD]ef|empty))[@._].*png)");
    static std::map<std::string, std::string> known;
    const auto [entry, isNew] = known.try_emplace(node.describe());
    if (std::smatch match; isNew && std::regex_match(entry->first, match, kTelling)) entry->second = match[1];
    return entry->second;
}

bool isOnScreen(const Node& node)
{
    const Size size = node.getContentSize();
    return Rect({}, Director::shared().getWinSize())
        .contains(node.convertToWorldSpace({size.width / 2, size.height / 2}));
}

// `title` is the first news: a class, or a picture after the class of the window that shows it.
void claimNews(const Node& node, std::string window, std::string& title)
{
    if (!node.isVisible()) return;
    if (const std::string name = classOf(node); !contains(name, "engine::")) {
        const std::string bare = name.substr(name.rfind(':') + 1);
        if (window.empty() || window.ends_with("Layer") || window.ends_with("Scene")) window = bare;
        if (claim(bare) && title.empty()) title = window == bare ? bare : window + "-" + bare;
    }
    if (dynamic_cast<const TownFieldLayer*>(&node)) return;
    if (const std::string picture = tellingPicture(node); !picture.empty() && isOnScreen(node)) {
        if (claim(window + "-" + picture) && title.empty()) title = window + "-" + picture;
    }
    for (auto& child : node.getChildren()) claimNews(*child, window, title);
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
    const std::string name = fs::path(folder).filename();
    return {toFloat(name), toFloat(name.substr(name.find('x') + 1))};
}

void gallery::look()
{
    Scene* scene = folder ? Director::shared().getRunningScene() : nullptr;
    if (!scene || uiManager()->getIndicatorView()) return;
    std::string title;
    claimNews(*scene, {}, title);
    if (title.empty()) return;
    if (auto picture = drawWindow()) picture->save(fs::path(folder) / (title + ".png"));
    std::ofstream(fs::path(folder) / (title + ".txt")) << Director::shared().printTree();
}

}  // namespace testkit
