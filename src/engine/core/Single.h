#pragma once

#include <functional>
#include <memory>
#include <type_traits>

#include "engine/core/Object.h"

namespace engine {

namespace detail {
void rememberSingle(std::function<void()> forget);
}

// Returns the process's only T, which is made on first use. Its `init`, if it has one, runs when
// shareInstance can already return the T:
//     DataManager* DataManager::shareInstance() { return single<DataManager>(); }
// A class with a private constructor declares `SingleMaker` a friend.
class SingleMaker {
public:
    template <class T>
    static T* get()
    {
        using Holder = std::conditional_t<std::is_base_of_v<Object, T>, Ref<T>, std::unique_ptr<T>>;
        static Holder holder;
        if (holder) return holder.get();
        if constexpr (std::is_base_of_v<Object, T>)
            holder = Ref<T>::adopt(new T());
        else
            holder.reset(new T());
        detail::rememberSingle([] { [[maybe_unused]] Holder ended = std::move(holder); });
        T* made = holder.get();
        if constexpr (requires { made->init(); }) made->init();
        return made;
    }
};

template <class T>
T* single()
{
    return SingleMaker::get<T>();
}

// Destroys all singletons, the newest first, so that a test begins like a new process.
void forgetSingles();

}  // namespace engine
