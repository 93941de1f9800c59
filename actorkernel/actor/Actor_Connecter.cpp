/*
 * Turns received bytes into events for local actors, and outgoing events into text for the peer.
 * process_data appends to a fixed buffer, cuts it at line breaks, keeps an unfinished last line
 * for the next call and gives the others to process_event, which unwraps the envelope and
 * dispatches its event. mReceivedLength tells how much of the buffer is pending.
 */
#include "actorkernel/actor/Actor_Connecter.h"

#include "actorkernel/Process.h"
#include "actorkernel/actor/Actor.h"
#include "actorkernel/actor/Proxy_Event.h"
#include "engine/services/ParseJson.h"

#include <boost/tokenizer.hpp>

namespace pelmo::kernel::actor::connecters
{
namespace
{
/// The pieces between the delimiters, without the empty ones.
std::vector<std::string> split(const std::string& text, const char* delimiters)
{
    const boost::tokenizer<boost::char_separator<char>> pieces(text, boost::char_separator<char>(delimiters));
    return {pieces.begin(), pieces.end()};
}
} // namespace

void Actor_Connecter::send_by_path(const std::string& sender_path, const std::string& receiver_path,
                                   const event::Event& event)
{
    write(events::Proxy_Event(sender_path, receiver_path, event).serialize());
}

void Actor_Connecter::process_data(const std::vector<char>& bytes, size_t length)
{
    length = std::min(length, bytes.size());
    // With 8000 bytes pending, 192 more just fit; 300 would make 8300, and both old and new bytes
    // are dropped.
    if (mReceivedLength + length > BUFFER_SIZE) {
        trace("Read failed. recv buffer is Full");
        return reset_buffer(); // the pending line can never be completed now, and would spoil the next one
    }
    std::copy_n(bytes.begin(), length, mReceiveBuffer.begin() + static_cast<ptrdiff_t>(mReceivedLength));
    mReceivedLength += length;

    std::vector<std::string> messages = get_messages();
    trace("messages size : " + std::to_string(messages.size()));
    // Also keeps the index below from going under zero when nothing has been received.
    if (messages.empty())
        return;
    // A line that has its line break is over, whether it can be read or not.
    if (mReceiveBuffer[mReceivedLength - 1] != '\n' && has_fragment_message(messages)) {
        for (const std::string& message : messages)
            trace("token:" + message);
        // After {"a":1}, a line break and {"b" the second piece goes back into the buffer and only
        // the first is delivered. The rest is copied before pop_back destroys it.
        reset_buffer(messages.back());
        messages.pop_back();
    } else {
        reset_buffer();
    }
    // The buffer is settled before any listener runs.
    for (const std::string& message : messages)
        process_event(message);
}

std::vector<std::string> Actor_Connecter::get_messages() const
{
    return split(std::string(mReceiveBuffer.data(), mReceivedLength), "\n");
}

bool Actor_Connecter::has_fragment_message(const std::vector<std::string>& messages)
{
    return !messages.empty() && !parseJson(messages.back().c_str());
}

void Actor_Connecter::process_event(const std::string& line)
{
    events::Proxy_Event envelope;
    envelope.deserialize(line);
    const std::string path = envelope.get_receiver_path();
    // A path that can't be read as text has become the default receiver by now; this drops only
    // empty ones.
    if (path.empty())
        return;
    const auto receiver = Actor::lookup(path);
    if (receiver->is_null())
        trace("Actor_Connecter::process_event::receiver actor is null. path is " + path);
    event::Event inner(envelope.get_target_type(), envelope.get_target_name(), envelope.get_target_data());
    receiver->dispatch_event(inner);
}

std::vector<std::string> Actor_Connecter::get_address_tokens(const std::string& address)
{
    // Neighbouring delimiters give no empty pieces, and a path after the port would add more
    // pieces at the end.
    return split(address, ":/");
}

void Actor_Connecter::reset_buffer(const std::string& rest)
{
    std::fill(std::copy(rest.begin(), rest.end(), mReceiveBuffer.begin()), mReceiveBuffer.end(), '\0');
    mReceivedLength = rest.size();
}

} // namespace pelmo::kernel::actor::connecters
