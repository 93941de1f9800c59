#pragma once

#include "engine/objects/Object.h"

#include <cstring>
#include <functional>
#include <memory>

/// A member function of an object, to be called later. Two are equal when target and method are.
///
/// The target is weak: once it is gone, calling does nothing. `holding()` gives one that keeps its target alive for
/// as long as the callback itself lives.
template <class... Args> class Callback
{
public:
    Callback() = default;
    Callback(std::nullptr_t) {}

    template <class T, class C> Callback(T* target, void (C::*method)(Args...))
    {
        static_assert(sizeof(method) <= sizeof(mMethod), "a member pointer does not fit");
        if (!target || !method)
            return;
        C* self = target;
        mTarget = Weak<Object>(static_cast<Object*>(target));
        mSelf = self;
        std::memcpy(mMethod, &method, sizeof(method));
        mCall = [](const Callback& callback, Args... args) {
            void (C::*member)(Args...) = nullptr;
            std::memcpy(&member, callback.mMethod, sizeof(member));
            (static_cast<C*>(callback.mSelf)->*member)(std::forward<Args>(args)...);
        };
    }

    /// A small piece of code that belongs to `target`; equal only to copies of itself.
    Callback(Object* target, std::function<void(Args...)> code)
        : mTarget(target), mCode(std::make_shared<std::function<void(Args...)>>(std::move(code)))
    {
        mCall = [](const Callback& callback, Args... args) { (*callback.mCode)(std::forward<Args>(args)...); };
    }

    /// The same callback, keeping its target alive until it is dropped.
    Callback holding() const
    {
        Callback held = *this;
        held.mHeld = mTarget.get();
        return held;
    }

    /// Set, and its target still there.
    explicit operator bool() const { return mCall && mTarget; }
    Object* target() const { return mTarget; }

    void operator()(Args... args) const
    {
        if (!*this)
            return;
        Callback running = *this; // the handler may replace or drop the callback it was called through
        running.mCall(running, std::forward<Args>(args)...);
    }

    bool operator==(const Callback& other) const
    {
        // Not by `mCall`: it differs with the type of the pointer that the target was given by.
        return mTarget.get() == other.mTarget.get() && mSelf == other.mSelf && mCode == other.mCode &&
               std::memcmp(mMethod, other.mMethod, sizeof(mMethod)) == 0;
    }

private:
    Weak<Object> mTarget;
    Ref<Object> mHeld;
    void* mSelf = nullptr;
    unsigned char mMethod[2 * sizeof(void*)] = {};
    void (*mCall)(const Callback&, Args...) = nullptr;
    std::shared_ptr<std::function<void(Args...)>> mCode;
};
