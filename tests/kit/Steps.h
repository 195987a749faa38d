#pragma once

#include <gtest/gtest.h>

#include <algorithm>
#include <string>
#include <vector>

#include "data/files/JsonUtil.h"
#include "engine/scene/Director.h"
#include "kit/Game.h"

// Steps that many journeys share. Only tests include this header, as `drive` links the kit without the test
// framework.
namespace testkit {

// Taps the node with this text or picture and waits until the windows have settled. The test fails when there
// is no such node.
inline void press(World& world, const std::string& what, float seconds = 0.6f)
{
    ASSERT_TRUE(world.tap(what)) << "nothing shows " << what << ":\n" << world.tree();
    world.step(seconds);
}

inline int countStarting(const std::vector<std::string>& lines, const std::string& start)
{
    return static_cast<int>(
        std::ranges::count_if(lines, [&](auto& line) { return line.starts_with(start); }));
}

// The parameters of all requests for this act since the last call.
inline std::vector<Ref<Dictionary>> sent(Game& game, const std::string& act)
{
    std::vector<Ref<Dictionary>> found;
    for (auto& request : game.requests()) {
        if (request.starts_with(act + " ")) found.push_back(JsonUtil::parse(request.substr(act.size() + 1)));
    }
    return found;
}

// The first node of this class in the running scene, searched from the back to the front; null when there is
// none.
template <class T>
T* findNode(engine::Node* from = engine::Director::shared().getRunningScene())
{
    if (auto* found = dynamic_cast<T*>(from)) return found;
    for (auto& child : from->getChildren()) {
        if (T* found = findNode<T>(child)) return found;
    }
    return nullptr;
}

}  // namespace testkit
