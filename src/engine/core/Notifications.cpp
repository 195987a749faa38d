/*
 * Keeps one process-wide list of subscriptions; a post calls those with an equal name, in the
 * order in which they subscribed.
 */
#include "engine/core/Notifications.h"

#include <vector>

namespace engine {

namespace {
struct Subscription {
    std::string name;
    Call<Object*> call;
};
std::vector<Subscription> subscriptions;
}  // namespace

void Notifications::subscribe(const std::string& name, Call<Object*> call)
{
    // Subscriptions whose call has become empty are removed here, so they don't pile up.
    std::erase_if(subscriptions, [](const Subscription& s) { return !s.call; });
    subscriptions.push_back({name, std::move(call)});
}

void Notifications::unsubscribe(const std::string& name, Object* target)
{
    std::erase_if(subscriptions,
                  [&](const Subscription& s) { return s.name == name && s.call.target() == target; });
}

void Notifications::post(const std::string& name, Object* object)
{
    // Walks a copy, as a called function may subscribe or unsubscribe and so change the list.
    for (auto& subscription : std::vector(subscriptions)) {
        if (subscription.name == name) subscription.call(object);
    }
}

void Notifications::clear() { subscriptions.clear(); }

}  // namespace engine
