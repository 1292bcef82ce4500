#pragma once

#include <cstddef>
#include <memory>
#include <new>
#include <type_traits>
#include <utility>

// Base of reference-counted objects. Hold what you own with RefPtr, everything else with WeakPtr. Counting is for the
// main thread only, but a WeakPtr may be passed through another thread and back.
class Ref {
public:
    Ref() = default;
    Ref(const Ref&) = delete;
    Ref& operator=(const Ref&) = delete;
    virtual ~Ref() = default;

    // make<T>() calls it on the new object, and returns null if it returns false.
    virtual bool init() { return true; }

    void retain() { ++references; }
    void release();
    int getReferenceCount() const { return references; }

    // A shared flag that turns false when the last reference is released, before any destructor runs.
    std::shared_ptr<const bool> aliveFlag();

private:
    int references = 0;
    std::shared_ptr<bool> alive;
};

// Owning pointer. A forward declaration of T is enough for a member.
template <class T> class RefPtr {
public:
    RefPtr() = default;
    RefPtr(std::nullptr_t) {}
    RefPtr(T* object) : object(object), counted(object) {
        if (counted) counted->retain();
    }
    RefPtr(const RefPtr& other) : object(other.object), counted(other.counted) {
        if (counted) counted->retain();
    }
    RefPtr(RefPtr&& other) noexcept
        : object(std::exchange(other.object, nullptr)), counted(std::exchange(other.counted, nullptr)) {}
    template <class U>
    requires std::is_convertible_v<U*, T*> RefPtr(const RefPtr<U>& other) : RefPtr(static_cast<T*>(other.get())) {}
    ~RefPtr() {
        if (counted) counted->release();
    }

    // The old object is released last, since its destructor may read this pointer.
    RefPtr& operator=(RefPtr other) noexcept {
        std::swap(object, other.object);
        std::swap(counted, other.counted);
        return *this;
    }

    T* get() const { return object; }
    T* operator->() const { return object; }
    T& operator*() const { return *object; }
    operator T*() const { return object; }

private:
    T* object = nullptr;
    Ref* counted = nullptr;
};

// Non-owning pointer that reads as null once the object is destroyed. For callbacks that may run later.
template <class T> class WeakPtr {
public:
    WeakPtr() = default;
    WeakPtr(std::nullptr_t) {}
    WeakPtr(T* object) : object(object), alive(object ? object->aliveFlag() : nullptr) {}
    template <class U>
    requires std::is_convertible_v<U*, T*> WeakPtr(const RefPtr<U>& other) : WeakPtr(static_cast<T*>(other.get())) {}

    T* get() const { return alive && *alive ? object : nullptr; }
    T* operator->() const { return get(); }
    T& operator*() const { return *get(); }
    operator T*() const { return get(); }

private:
    T* object = nullptr;
    std::shared_ptr<const bool> alive;
};

template <class T> WeakPtr<T> weak(T* object) { return object; }

// Wraps a callback so that it does nothing once the object is destroyed:
//     request(ifAlive(this, [this](bool succeeded) { show(succeeded); }));
template <class T, class Function> auto ifAlive(T* object, Function function) {
    return [object = weak(object), function = std::move(function)](auto&&... arguments) {
        if (const RefPtr<T> kept = object.get()) function(std::forward<decltype(arguments)>(arguments)...);
    };
}

// Creates an object and calls its init(); null if that returns false.
template <class T, class... Args> RefPtr<T> make(Args&&... args) {
    RefPtr<T> object = new (std::nothrow) T;
    if (!object) return nullptr;
    if constexpr (sizeof...(Args) == 0) {
        return static_cast<Ref&>(*object).init() ? object : nullptr;
    } else {
        return object->init(std::forward<Args>(args)...) ? object : nullptr;
    }
}
