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
    // One that ends may ask for another that is gone already and so make it again.
    while (!made().empty()) {
        auto forget = std::move(made().back());
        made().pop_back();
        forget();
    }
}

}  // namespace engine
