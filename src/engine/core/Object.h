#pragma once

#include <concepts>
#include <cstddef>
#include <type_traits>
#include <typeinfo>
#include <utility>

namespace engine {

class Object;

namespace detail {
// What a Weak looks at: outlives the object, and says whether it is still there.
struct Anchor {
    Object* object;
    int holders;
};
}  // namespace detail

// Base of everything that is shared: counted by the Ref that hold it, watched by any number of Weak.
// Objects are made with make<T>() and never deleted by hand.
class Object {
public:
    Object();
    virtual ~Object();
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;

    // A copy of its own, not yet held by anybody; null for kinds that can't be copied.
    virtual Object* clone() const { return nullptr; }
    virtual bool equals(const Object* other) const { return this == other; }
    virtual void update(float) {}

    void retain() const { ++count_; }
    void release() const;
    bool isShared() const { return count_ > 1; }  // more than one Ref holds it
    detail::Anchor* anchor() const;

    // How many objects live in the process: a test that ends with more than it began with leaks.
    static long living();

private:
    mutable int count_ = 1;
    mutable detail::Anchor* anchor_ = nullptr;
};

// Owns an Object. An assignment retains the new object before it releases the old one.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : object_(object)
    {
        if (object_) object_->retain();
    }
    Ref(const Ref& other) : Ref(other.object_) {}
    Ref(Ref&& other) noexcept : object_(std::exchange(other.object_, nullptr)) {}
    template <class U>
    requires std::convertible_to<U*, T*> Ref(const Ref<U>& other) : Ref(other.get()) {}
    template <class U>
    requires std::convertible_to<U*, T*> Ref(Ref<U>&& other) : object_(other.detach()) {}
    ~Ref() { reset(); }
    Ref& operator=(Ref other) noexcept
    {
        std::swap(object_, other.object_);
        return *this;
    }

    // Empties itself before it releases, so that a destructor that calls back finds it empty.
    void reset()
    {
        if (T* old = std::exchange(object_, nullptr)) old->release();
    }
    T* get() const { return object_; }
    T* operator->() const { return object_; }
    // Not from a temporary: `for (auto& item : *list())` would walk a list that is gone.
    T& operator*() const& { return *object_; }
    T& operator*() const&& = delete;
    explicit operator bool() const { return object_ != nullptr; }
    // Not from a temporary: `Node* n = make<Node>()` would point to nothing.
    operator T*() const& { return object_; }
    operator T*() const&& = delete;

    T* detach() { return std::exchange(object_, nullptr); }
    static Ref adopt(T* object)
    {
        Ref ref;
        ref.object_ = object;
        return ref;
    }

private:
    T* object_ = nullptr;
};

template <class T, class U>
bool operator==(const Ref<T>& a, const Ref<U>& b)
{
    return a.get() == b.get();
}
template <class T, class U>
requires(!std::is_same_v<U, std::nullptr_t>) bool operator==(const Ref<T>& a, U* b) { return a.get() == b; }
template <class T>
bool operator==(const Ref<T>& a, std::nullptr_t)
{
    return !a;
}

// What a Weak hands out for a call: the object lives at least as long as this.
template <class T>
class Held {
public:
    Held() = default;
    Held(Object* owner, T* object) : owner_(owner), object_(object) {}
    T* get() const { return object_; }
    T* operator->() const { return object_; }
    explicit operator bool() const { return object_ != nullptr; }

private:
    Ref<Object> owner_;
    T* object_ = nullptr;
};

// Knows an object without owning it and is empty once the object died. T may be any base of the object,
// a listener interface included.
template <class T>
class Weak {
public:
    Weak() = default;
    Weak(std::nullptr_t) {}
    Weak(T* object) { set(object); }
    template <class U>
    requires std::convertible_to<U*, T*> Weak(const Ref<U>& ref) : Weak(static_cast<T*>(ref.get())) {}
    Weak(const Weak& other) : object_(other.object_), anchor_(other.anchor_)
    {
        if (anchor_) ++anchor_->holders;
    }
    Weak(Weak&& other) noexcept
        : object_(std::exchange(other.object_, nullptr)), anchor_(std::exchange(other.anchor_, nullptr))
    {}
    ~Weak() { drop(); }
    Weak& operator=(Weak other) noexcept
    {
        std::swap(object_, other.object_);
        std::swap(anchor_, other.anchor_);
        return *this;
    }

    void reset() { *this = Weak(); }
    T* get() const { return anchor_ && anchor_->object ? object_ : nullptr; }
    T* operator->() const { return get(); }
    operator T*() const { return get(); }
    explicit operator bool() const { return get() != nullptr; }
    // For calling it: `if (auto listener = listener_.hold()) listener->changed();`
    Held<T> hold() const { return get() ? Held<T>(anchor_->object, object_) : Held<T>(); }

private:
    void set(T* object)
    {
        if (!object) return;
        const Object* owner;
        if constexpr (std::derived_from<T, Object>)
            owner = object;
        else
            owner = dynamic_cast<const Object*>(object);
        if (!owner) return;
        object_ = object;
        anchor_ = owner->anchor();
        ++anchor_->holders;
    }
    void drop()
    {
        if (anchor_ && --anchor_->holders == 0) delete anchor_;
        anchor_ = nullptr;
    }

    T* object_ = nullptr;
    detail::Anchor* anchor_ = nullptr;
};

// The object as a T (any class or interface), or null.
template <class T, class U>
T* as(U* object)
{
    // Nothing derives from a final class, so comparing types is enough, and much cheaper: records are full of
    // texts.
    if constexpr (std::is_final_v<T> && std::is_base_of_v<U, T>)
        return object && typeid(*object) == typeid(T) ? static_cast<T*>(object) : nullptr;
    else
        return dynamic_cast<T*>(object);
}
template <class T, class U>
T* as(const Ref<U>& object)
{
    return as<T>(object.get());
}
template <class T, class U>
Ref<T> as(Ref<U>&& object)  // keeps a temporary alive
{
    return Ref<T>(as<T>(object.get()));
}

// Makes an object, then calls its `init`, so that virtual calls made there reach the derived class; null when
// `init` returns false. The arguments go to the constructor where it takes them, else to `init`.
template <class T, class... Args>
Ref<T> make(Args&&... args)
{
    if constexpr (sizeof...(Args) > 0 && std::is_constructible_v<T, Args...>) {
        auto made = Ref<T>::adopt(new T(std::forward<Args>(args)...));
        if constexpr (requires { made->init(); }) {
            if (!made->init()) return {};
        }
        return made;
    } else {
        auto made = Ref<T>::adopt(new T());
        if constexpr (sizeof...(Args) > 0 || requires { made->init(); }) {
            if (!made->init(std::forward<Args>(args)...)) return {};
        }
        return made;
    }
}

}  // namespace engine
