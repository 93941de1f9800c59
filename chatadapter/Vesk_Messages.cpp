/*
 * Converts between the loose fields of chat events and typed values. Identity packs a sign-in into
 * named fields, while the getters unpack rooms, chat lines and empire ids from replies. Lists are
 * built anew at each call and nothing is cached, so a caller may change its result without
 * touching the event.
 */
#include "chatadapter/Vesk_Messages.h"

#include "actorkernel/Process.h"

#include <boost/lexical_cast/bad_lexical_cast.hpp>

#include <charconv>

namespace vesk::parlo::connecter::events::fields
{
namespace
{
using namespace pelmo::kernel::event;

/// Empire ids travel as decimal texts, since no number of an event holds 64 bits. A minus counts back from the top.
unsigned long long read_empire_id(const Map& chat)
{
    const auto text = field<std::string>(chat, "user_empire_id");
    const bool negative = text.starts_with('-');
    // The sign is skipped by hand, because from_chars accepts no plus, and no minus for an
    // unsigned type.
    const char *digits = text.data() + (negative || text.starts_with('+')), *end = text.data() + text.size();
    unsigned long long id = 0;
    // Empty text, a lone sign, a number beyond 64 bits and trailing characters as in "12a" all end
    // here. The exception is a std::bad_cast, like that of a failed any_cast.
    if (const auto read = std::from_chars(digits, end, id); read.ec != std::errc() || read.ptr != end)
        throw boost::bad_lexical_cast();
    // Unsigned subtraction wraps round: "-1" gives 18446744073709551615.
    return negative ? 0 - id : id;
}

Chat_List read_chats(const List& elements)
{
    auto chats = boost::make_shared<std::vector<models::Chat_Dto>>();
    for (const boost::any& element : elements) {
        const Map& chat = *boost::any_cast<const Map_Ptr&>(element);
        // The line is filled in place. If a later field throws, the local list goes with it, so no
        // caller sees a partly read line.
        models::Chat_Dto& line = chats->emplace_back();
        line.user_id = field<std::string>(chat, "user_id");
        line.user_name = field<std::string>(chat, "user_name");
        line.user_empire_id = read_empire_id(chat);
        line.user_message = field<std::string>(chat, "user_message");
        line.timestamp = field<int>(chat, "timestamp");
    }
    return chats;
}
} // namespace

Identity::Identity(const Event& kind, std::string uuid, std::string user_name, unsigned long long empire_id,
                   std::string access_token, const models::Country_Code& country_code, std::string version)
    : None(kind, {{"uuid", uuid},
                  {"user_name", user_name},
                  {"empire_id", std::to_string(empire_id)},
                  {"access_token", access_token},
                  {"country_code", country_code.get_value()},
                  {"version", version}})
{
}

Room_List Race_Rooms::get_rooms() const
{
    auto rooms = boost::make_shared<std::vector<Room>>();
    for (const boost::any& element : get_rooms_data())
        rooms->push_back(create_room(element));
    return rooms;
}

Room_List Race_Rooms::get_rooms_of_type(const std::string& type) const
{
    Room_List rooms = get_rooms();
    // Filters the fresh list in place and keeps its order; without a match the result is an empty
    // list, not null.
    std::erase_if(*rooms, [&](const Room& room) { return room.get_type() != type; });
    return rooms;
}

Chat_List Welcome::get_last_chats() const
{
    return read_chats(*get<List_Ptr>("last_chats"));
}

int Welcome::get_current_timestamp() const
{
    try {
        return get<int>("current_timestamp");
    } catch (const boost::bad_any_cast& error) {
        // Only a failed any_cast is forgiven, and it leaves a trace; other exceptions pass
        // through.
        pelmo::trace(error.what());
        return 0;
    }
}

Chat_List History::get_chats() const
{
    return read_chats(*get<List_Ptr>("chats"));
}

unsigned long long Empire_Chat::get_empire_id() const
{
    return read_empire_id(*get_data());
}

} // namespace vesk::parlo::connecter::events::fields
