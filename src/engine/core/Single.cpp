#include "engine/core/Single.h"

#include <vector>

namespace engine {

namespace {
std::vector<std::function<void()>>& made()
{
    static std::vector<std::function<void()>> all;
    return all;
}
}  // namespace

void detail::rememberSingle(std::function<void()> forget) { made().push_back(std::move(forget)); }

void forgetSingles()
{
    // A loop, because a destructor may use a singleton that is destroyed already, which makes it again.
    while (!made().empty()) {
        auto forget = std::move(made().back());
        made().pop_back();
        forget();
    }
}

}  // namespace engine
