#pragma once

#include "actorkernel/event/Event.h"

namespace pelmo::kernel::actor::events
{

/// The envelope in which an event travels from a sender's path to a receiver's.
class Proxy_Event : public event::Event
{
public:
    static constexpr const char* PROXY_EVENT = "proxy_event";
    static constexpr const char* DEFAULT_RECEIVER = "/sys/presenters/client_presenter";

    Proxy_Event() = default;
    Proxy_Event(const std::string& sender_path, const std::string& receiver_path, const Event& target);
    static event::Map_Ptr create_event_data(const std::string& sender_path, const std::string& receiver_path,
                                            const Event& target);

    std::string get_sender_path() const { return text_or("sender_path", ""); }
    std::string get_receiver_path() const { return text_or("receiver_path", DEFAULT_RECEIVER); }
    std::string get_target_type() const { return text_or("target_type", ""); }
    std::string get_target_name() const { return text_or("target_name", ""); }
    /// An empty map when the envelope carries none, as an event without data does.
    event::Map_Ptr get_target_data() const;

private:
    std::string text_or(const char* key, const char* fallback) const;
};

} // namespace pelmo::kernel::actor::events
