#pragma once

#include <array>
#include <cstring>
#include <functional>

#include "engine/core/Object.h"

namespace engine {

// A callback for a button, a timer or an action: a member function of an object, or any function. The Call
// holds its object weakly: once the object has died, nothing is called. During a call the object stays alive.
template <class... Args>
class Call {
public:
    Call() = default;
    Call(std::nullptr_t) {}

    template <class T, class Base>
    requires std::derived_from<T, Base> Call(T* target, void (Base::*member)(Args...))
        : target_(target), function_([target, member](Args... args) { (target->*member)(args...); })
    {
        remember(member);
    }
    template <class T, class Base>
    requires(std::derived_from<T, Base> && sizeof...(Args) > 0) Call(T* target, void (Base::*member)())
        : target_(target), function_([target, member](Args...) { (target->*member)(); })
    {
        remember(member);
    }
    // A function without a target is always called; a function with a target only while the target lives.
    template <class F>
    requires(std::invocable<F, Args...> && !std::same_as<std::remove_cvref_t<F>, Call>) Call(F function)
        : hasNoTarget_(true), function_(std::move(function))
    {}
    template <class F>
    requires std::invocable<F, Args...> Call(Object* target, F function)
        : target_(target), function_(std::move(function))
    {}

    explicit operator bool() const { return function_ && (hasNoTarget_ || target_); }
    void operator()(Args... args) const
    {
        auto alive = target_.hold();
        if (!function_ || (!hasNoTarget_ && !alive)) return;
        auto running = function_;  // a copy, because the holder may drop this Call while the function runs
        running(args...);
    }
    Object* target() const { return target_.get(); }

    // Whether both call the same member function of the same object. Two lambdas are never the same.
    bool same(const Call& other) const
    {
        return isMember_ && other.isMember_ && target_.get() == other.target_.get() &&
               member_ == other.member_;
    }

private:
    template <class M>
    void remember(M member)
    {
        static_assert(sizeof member <= sizeof member_);
        std::memcpy(member_.data(), &member, sizeof member);
        isMember_ = true;
    }

    Weak<Object> target_;
    bool hasNoTarget_ = false;
    bool isMember_ = false;
    std::array<char, 16> member_{};
    std::function<void(Args...)> function_;
};

}  // namespace engine
