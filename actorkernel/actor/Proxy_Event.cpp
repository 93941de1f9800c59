/*
 * Packs an event and its two paths into the data of another event, and reads the parts back by
 * type. A part of the wrong type doesn't throw to the caller but gives a fallback.
 */
#include "actorkernel/actor/Proxy_Event.h"

#include "actorkernel/Process.h"

namespace pelmo::kernel::actor::events
{

Proxy_Event::Proxy_Event(const std::string& sender_path, const std::string& receiver_path, const Event& target)
    : Event("Proxy_Event", PROXY_EVENT, create_event_data(sender_path, receiver_path, target))
{
}

event::Map_Ptr Proxy_Event::create_event_data(const std::string& sender_path, const std::string& receiver_path,
                                              const Event& target)
{
    // These keys have to match the ones the getters ask for.
    return event::make_data({{"sender_path", sender_path},
                             {"receiver_path", receiver_path},
                             {"target_type", target.get_type()},
                             {"target_name", target.get_name()},
                             {"target_data", target.get_data()}});
}

event::Map_Ptr Proxy_Event::get_target_data() const
{
    try {
        return get<event::Map_Ptr>("target_data");
    } catch (const boost::bad_any_cast&) {
        // Gives the caller a fresh map to build the inner event with.
        return event::make_data();
    }
}

std::string Proxy_Event::text_or(const char* key, const char* fallback) const
{
    try {
        return get<std::string>(key);
    } catch (const boost::bad_any_cast& error) {
        // The failure is traced here because the caller sees only the fallback.
        trace(error.what());
        return fallback;
    }
}

} // namespace pelmo::kernel::actor::events
