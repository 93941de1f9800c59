#pragma once

#include "actorkernel/actor/Component.h"

#include <vector>

namespace pelmo::kernel::actor::connecters
{

/// The bridge between local actors and a remote peer: one envelope a line, in both directions.
class Actor_Connecter : public Component
{
public:
    static constexpr size_t BUFFER_SIZE = 8192;

    void send_by_path(const std::string& sender_path, const std::string& receiver_path, const event::Event& event);
    virtual void write(const std::string& line) = 0;

    /// Takes what the transport has received, and delivers the lines that are complete by now.
    void process_data(const std::vector<char>& bytes, size_t length);
    /// The pending input, cut into lines.
    std::vector<std::string> get_messages() const;
    /// The last line is no whole JSON value yet.
    static bool has_fragment_message(const std::vector<std::string>& messages);
    void process_event(const std::string& line);
    size_t get_received_length() const { return mReceivedLength; }

    /// "ws://host:20001" gives its scheme, host and port.
    static std::vector<std::string> get_address_tokens(const std::string& address);

protected:
    /// Forgets the pending input, but for this rest.
    void reset_buffer(const std::string& rest = "");

private:
    size_t mReceivedLength = 0;
    std::vector<char> mReceiveBuffer = std::vector<char>(BUFFER_SIZE);
};

} // namespace pelmo::kernel::actor::connecters
