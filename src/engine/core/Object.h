#pragma once

#include <concepts>
#include <cstddef>
#include <type_traits>
#include <typeinfo>
#include <utility>

namespace engine {

class Object;

namespace detail {
// Shared by all Weak references to an object. It outlives the object and says whether the object still lives.
struct Anchor {
    Object* object;
    int holders;
};
}  // namespace detail

// Base class of all shared objects. Each Ref to an object is counted; any number of Weak may refer to it.
// Objects are made with make<T>() and never deleted by hand.
class Object {
public:
    Object();
    virtual ~Object();
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;

    // A new copy; null for types that can't be copied.
    virtual Object* clone() const { return nullptr; }
    virtual bool equals(const Object* other) const { return this == other; }
    virtual void update(float) {}

    void retain() const { ++count_; }
    void release() const;
    bool isShared() const { return count_ > 1; }  // more than one Ref holds it
    detail::Anchor* anchor() const;

    // The number of living objects in the process. A test that ends with more than it began with has a leak.
    static long living();

private:
    mutable int count_ = 1;
    mutable detail::Anchor* anchor_ = nullptr;
};

// Owns an Object. Assignment retains the new object before it releases the old one.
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

    // The Ref becomes null before it releases the object, so a destructor that reads the Ref finds null.
    void reset()
    {
        if (T* old = std::exchange(object_, nullptr)) old->release();
    }
    T* get() const { return object_; }
    T* operator->() const { return object_; }
    // Not callable on a temporary: `for (auto& item : *list())` would iterate over a destroyed list.
    T& operator*() const& { return *object_; }
    T& operator*() const&& = delete;
    explicit operator bool() const { return object_ != nullptr; }
    // Not callable on a temporary: `Node* n = make<Node>()` would be a dangling pointer.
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

// What Weak::hold returns. The object stays alive at least as long as its Held.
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

// Refers to an object without owning it, and becomes null when the object dies. T may be any base class of
// the object, including a listener interface.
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
    // Keeps the object alive during a call: `if (auto listener = listener_.hold()) listener->changed();`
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

// Casts the object to T (any class or interface); null if it is no T.
template <class T, class U>
T* as(U* object)
{
    // A final class has no subclasses, so comparing type ids is enough, and much faster than dynamic_cast.
    // Records consist mostly of texts, which are final.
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
Ref<T> as(Ref<U>&& object)  // takes over the reference, so that a temporary stays alive
{
    return Ref<T>(as<T>(object.get()));
}

// Makes an object, then calls its `init`: virtual calls made in `init` reach the derived class. Returns null
// if `init` returns false. The arguments go to the constructor if it accepts them, otherwise to `init`.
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
