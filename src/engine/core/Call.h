#pragma once

#include <array>
#include <cstring>
#include <functional>

#include "engine/core/Object.h"

namespace engine {

// What a button, a timer or an action calls: an operation of an object, or any function. The object is known
// weakly: once it died nothing is called, and it stays alive while it is being called.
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
    // A function without a target is always called; one with a target only while that lives.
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
        auto running = function_;  // the holder may drop this very call while it runs
        running(args...);
    }
    Object* target() const { return target_.get(); }

    // The same operation of the same object. Two lambdas are never the same.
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
