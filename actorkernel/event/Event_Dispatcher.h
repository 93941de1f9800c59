#pragma once

#include <functional>
#include <memory>
#include <string>

namespace pelmo::kernel::event
{

class Event;

/// Runs the listeners of an event's name, in the order they were added.
class Event_Dispatcher
{
public:
    using Listener = std::function<void(Event&)>;

    Event_Dispatcher();
    virtual ~Event_Dispatcher();

    /// A listener stays for as long as the dispatcher lives. One that meets a missing or mistyped field ends there,
    /// with a trace, and the others still run.
    void add_event_listener(const std::string& name, Listener listener);
    template <class T, class C> void add_event_listener(const std::string& name, T* target, void (C::*method)(Event&))
    {
        add_event_listener(name, [target, method](Event& event) { (target->*method)(event); });
    }
    void dispatch_event(Event& event);

private:
    struct Signals; // slow to compile, so only one source knows them
    std::unique_ptr<Signals> mListeners;
};

} // namespace pelmo::kernel::event
