/*
 * Keeps one signal per event name, made when the first listener for it is added, and calls it with
 * the event. The listeners get the same event by reference, so a change by one is seen by the
 * next.
 */
#include "actorkernel/event/Event_Dispatcher.h"

#include "actorkernel/Process.h"
#include "actorkernel/event/Event.h"

#include <boost/ptr_container/ptr_map.hpp>
#include <boost/signals2/signal.hpp>

namespace pelmo::kernel::event
{

struct Event_Dispatcher::Signals : boost::ptr_map<std::string, boost::signals2::signal<void(Event&)>> {
};

Event_Dispatcher::Event_Dispatcher() : mListeners(std::make_unique<Signals>()) {}

Event_Dispatcher::~Event_Dispatcher() = default;

void Event_Dispatcher::add_event_listener(const std::string& name, Listener listener)
{
    (*mListeners)[name].connect([listener = std::move(listener)](Event& event) {
        // boost::bad_any_cast is a std::bad_cast. Uncaught, it would end the signal's run before
        // the later listeners; exceptions of other kinds still do.
        try {
            listener(event);
        } catch (const std::bad_cast& error) {
            trace("malformed " + event.get_name() + ": " + error.what());
        }
    });
}

void Event_Dispatcher::dispatch_event(Event& event)
{
    if (const auto signal = mListeners->find(event.get_name()); signal != mListeners->end())
        (*signal->second)(event);
}

} // namespace pelmo::kernel::event
