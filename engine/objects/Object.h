#pragma once

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <type_traits>
#include <utility>

class Binder;
class Object;

/// The cell that a `Weak` looks at: outlives the object and then reads null.
struct WeakCell {
    Object* object = nullptr;
    int watchers = 0;
};

/// Base of everything that is shared by counted references. The count belongs to the main thread.
///
/// Whatever loses its last reference goes to a pool that is emptied at the end of the frame, so code goes on
/// running safely in an object that has just removed itself.
class Object
{
public:
    Object() = default;
    virtual ~Object();
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;

    /// How many `Ref`s hold this. The pool, timers, actions and tracked touches keep none.
    int references() const { return mReferences; }

    /// Names the members and handlers that a layout fills, for a layout's class or its owner.
    virtual void bind(Binder&) {}

private:
    template <class T> friend class Ref;
    template <class T> friend class Weak;
    friend class ObjectPool;
    template <class T, class... Args> friend T* create(Args&&...);

    void retain() { ++mReferences; }
    void release();
    void poolIfUnheld();
    WeakCell* watch();

    int mReferences = 0;
    bool mPooled = false;
    WeakCell* mCell = nullptr;
};

/// Holds the objects nobody references any more until the frame ends.
class ObjectPool
{
public:
    /// Destroys what is still unreferenced, and what that lets go in turn.
    static void drain();
    static void add(Object* object);
};

/// Owns its object together with other references.
template <class T> class Ref
{
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : mObject(object) { hold(); }
    Ref(const Ref& other) : mObject(other.mObject) { hold(); }
    Ref(Ref&& other) noexcept : mObject(std::exchange(other.mObject, nullptr)) {}
    template <class U, class = std::enable_if_t<std::is_convertible_v<U*, T*>>>
    Ref(const Ref<U>& other) : mObject(other.get())
    {
        hold();
    }
    ~Ref() { drop(); }

    Ref& operator=(Ref other) noexcept
    {
        std::swap(mObject, other.mObject);
        return *this;
    }

    T* get() const { return mObject; }
    T* operator->() const { return mObject; }
    T& operator*() const { return *mObject; }
    operator T*() const { return mObject; }

private:
    void hold()
    {
        if (mObject)
            static_cast<Object*>(mObject)->retain();
    }
    void drop()
    {
        if (mObject)
            static_cast<Object*>(std::exchange(mObject, nullptr))->release();
    }

    T* mObject = nullptr;
};

/// Looks at an object without owning it; null once the object is gone.
template <class T> class Weak
{
public:
    Weak() = default;
    Weak(std::nullptr_t) {}
    Weak(T* object) : mObject(object), mCell(object ? static_cast<Object*>(object)->watch() : nullptr) {}
    Weak(const Ref<T>& object) : Weak(object.get()) {}
    Weak(const Weak& other) : mObject(other.mObject), mCell(other.mCell)
    {
        if (mCell)
            ++mCell->watchers;
    }
    Weak(Weak&& other) noexcept : mObject(other.mObject), mCell(std::exchange(other.mCell, nullptr)) {}
    ~Weak()
    {
        if (mCell && --mCell->watchers == 0)
            delete mCell;
    }
    Weak& operator=(Weak other) noexcept
    {
        std::swap(mObject, other.mObject);
        std::swap(mCell, other.mCell);
        return *this;
    }

    T* get() const { return mCell && mCell->object ? mObject : nullptr; }
    T* operator->() const { return get(); }
    T& operator*() const { return *get(); }
    operator T*() const { return get(); }

private:
    T* mObject = nullptr;
    WeakCell* mCell = nullptr;
};

/// Makes an object that lives at least until the end of the frame; null when its `init()` fails.
template <class T, class... Args> T* create(Args&&... args)
{
    T* object = new T(std::forward<Args>(args)...);
    static_cast<Object*>(object)->poolIfUnheld();
    if constexpr (requires {
                      {
                          object->init()
                          } -> std::convertible_to<bool>;
                  }) {
        if (!object->init())
            return nullptr;
    }
    return object;
}
