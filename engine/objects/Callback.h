#pragma once

#include "engine/objects/Object.h"

#include <cstring>
#include <functional>
#include <memory>
#include <tuple>
#include <type_traits>

namespace callbacks
{
/// `Taken...` are the first of `Args...`, and fewer.
template <class Taken, class Args> constexpr bool kFewer = false;
template <class Arg, class... Args> constexpr bool kFewer<std::tuple<>, std::tuple<Arg, Args...>> = true;
template <class Arg, class... Taken, class... Args>
constexpr bool kFewer<std::tuple<Arg, Taken...>, std::tuple<Arg, Args...>> =
    kFewer<std::tuple<Taken...>, std::tuple<Args...>>;
} // namespace callbacks

/// A member function of an object, to be called later. Two are equal when target and method are. The method may leave
/// out the arguments it doesn't read, from the last on.
///
/// The target is weak: once it is gone, calling does nothing. `holding()` gives one that keeps its target alive for
/// as long as the callback itself lives.
template <class... Args> class Callback
{
public:
    Callback() = default;
    Callback(std::nullptr_t) {}

    template <class T, class C> Callback(T* target, void (C::*method)(Args...)) { set(target, method); }
    template <class T, class C, class... Taken>
    requires callbacks::kFewer<std::tuple<Taken...>, std::tuple<Args...>> Callback(T* target,
                                                                                   void (C::*method)(Taken...))
    {
        set(target, method);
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
    template <class T, class C, class... Taken> void set(T* target, void (C::*method)(Taken...))
    {
        static_assert(sizeof(method) <= sizeof(mMethod), "a member pointer does not fit");
        if (!target || !method)
            return;
        C* self = target;
        mTarget = Weak<Object>(static_cast<Object*>(target));
        mSelf = self;
        std::memcpy(mMethod, &method, sizeof(method));
        mCall = [](const Callback& callback, Args... args) {
            void (C::*member)(Taken...) = nullptr;
            std::memcpy(&member, callback.mMethod, sizeof(member));
            const auto call = [&]<size_t... Index>(std::index_sequence<Index...>)
            {
                [[maybe_unused]] auto all = std::forward_as_tuple(std::forward<Args>(args)...);
                (static_cast<C*>(callback.mSelf)->*member)(std::get<Index>(std::move(all))...);
            };
            call(std::index_sequence_for<Taken...>());
        };
    }

    Weak<Object> mTarget;
    Ref<Object> mHeld;
    void* mSelf = nullptr;
    unsigned char mMethod[2 * sizeof(void*)] = {};
    void (*mCall)(const Callback&, Args...) = nullptr;
    std::shared_ptr<std::function<void(Args...)>> mCode;
};
