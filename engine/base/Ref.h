#pragma once

#include <cstddef>
#include <memory>
#include <new>
#include <type_traits>
#include <utility>

// Counted objects, and the two ways to hold them: what is below you with RefPtr, everything else with WeakPtr.
// Counts belong to the main thread; a WeakPtr may travel through another thread and back.
class Ref {
public:
    Ref() = default;
    Ref(const Ref&) = delete;
    Ref& operator=(const Ref&) = delete;
    virtual ~Ref() = default;

    // Called by make() on the fresh object; false throws it away.
    virtual bool init() { return true; }

    void retain() { ++references; }
    void release();
    int getReferenceCount() const { return references; }

    // Turns false at the moment the last reference goes, before any destructor runs.
    std::shared_ptr<const bool> life();

private:
    int references = 0;
    std::shared_ptr<bool> alive;
};

// Owns one reference. A forward declaration of T is enough to have one as a member.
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

    // The old object goes last: its destructor may well look at this pointer.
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

// Points to an object without keeping it, and reads as null once it is gone. What may answer later holds one of these.
template <class T> class WeakPtr {
public:
    WeakPtr() = default;
    WeakPtr(std::nullptr_t) {}
    WeakPtr(T* object) : object(object), alive(object ? object->life() : nullptr) {}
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

// The function for as long as the object is here. Whoever answers later calls nobody who has gone:
//     request(ifHere(this, [this](bool succeeded) { show(succeeded); }));
template <class T, class Function> auto ifHere(T* object, Function function) {
    return [object = weak(object), function = std::move(function)](auto&&... arguments) {
        if (const RefPtr<T> kept = object.get()) function(std::forward<decltype(arguments)>(arguments)...);
    };
}

// Makes and initialises an object; null when its init() refuses.
template <class T, class... Args> RefPtr<T> make(Args&&... args) {
    RefPtr<T> object = new (std::nothrow) T;
    if (!object) return nullptr;
    if constexpr (sizeof...(Args) == 0) {
        return static_cast<Ref&>(*object).init() ? object : nullptr;
    } else {
        return object->init(std::forward<Args>(args)...) ? object : nullptr;
    }
}
