// The kernel, the protocol and the game's dialect of it, without a game.

#include "actorkernel/actor/Actor.h"
#include "chatadapter/Vesk_Client_Listener_Presenter.h"

#include <gtest/gtest.h>

namespace
{
using namespace pelmo::kernel::event;
using namespace pelmo::kernel::actor;
using namespace vesk::parlo::connecter::events;
using namespace vesk::parlo::connecter::presenters;
using namespace std::string_literals;
using pelmo::plugins::uuid::Object_Id;
using vesk::parlo::connecter::models::Country_Code;
namespace plain = pelmo::plugins::parlo_connecter::presenters;

// Where a received line goes when its envelope names no receiver.
constexpr const char* kReceiver = "/sys/presenters/client_presenter";

/// JSON is easier to read here with apostrophes.
std::string asJson(std::string text)
{
    std::ranges::replace(text, '\'', '"');
    return text;
}

// Goes through deserialize(), so the values have the types they would have after coming over the
// wire.
Event eventOf(const std::string& data, const std::string& name = "")
{
    Event event;
    event.deserialize(asJson("{'name':'" + name + "','data':" + data + "}"));
    return event;
}

// What is passed as more goes in front of the target's name and therefore has to end with a comma.
std::string envelope(const std::string& name, const std::string& more = "")
{
    return asJson("{'data':{" + more + "'target_name':'" + name + "'}}");
}

boost::shared_ptr<Actor> newActor(const std::string& path)
{
    return pelmo::kernel::Kernel::get_instance()->new_object<Actor>(path);
}

// Stands in for the connection: it keeps the lines to be sent, and receive() feeds in bytes as one
// read from the socket would, wherever the text happens to be cut.
struct Wire : connecters::Actor_Connecter {
    void write(const std::string& line) override { written.push_back(line); }
    void receive(const std::string& text) { process_data({text.begin(), text.end()}, text.size()); }
    std::vector<std::string> written;
};

TEST(ChatKernelTest, AnEventReachesTheActorThenItsComponentsAndAFailingListenerStopsOnlyItself)
{
    // The second actor takes over the path of the first. A path nobody has gives an object whose
    // is_null() is true, so the result can be asked without a check of the pointer.
    const auto replaced = newActor("/sys/a"), actor = newActor("/sys/a");
    EXPECT_EQ(Actor::lookup("/sys/a"), actor);
    EXPECT_TRUE(Actor::lookup("/sys")->is_null());

    std::string heard;
    const auto first = actor->add_component<Component>(), second = actor->add_component<Component>();
    // Listens before the first component does and is still called after it: the order in which
    // components were added decides, and the actor itself comes before them all.
    second->add_event_listener("ping", [&](Event&) { heard += "second "; });
    // The ping carries no such field, so this throws before anything is added to the text. The
    // next listener of the same component has to run all the same.
    first->add_event_listener("ping", [&](Event& event) { heard += field<std::string>(*event.get_data(), "none"); });
    first->add_event_listener("ping", [&](Event&) { heard += "first "; });
    first->add_event_listener("pong", [&](Event&) { heard += "other "; });
    actor->add_event_listener("ping", [&](Event&) { heard += "actor "; });
    Event ping("T", "ping");
    actor->dispatch_event(ping);
    EXPECT_EQ(heard, "actor first second ");
}

TEST(ChatKernelTest, AnEventIsOneSortedLineWithoutWhatItCannotHold)
{
    // The list can hold texts but not the flag between them, so it arrives as a and b.
    const auto list = boost::make_shared<List>(List{"a"s, true, "b"s});
    // The flag and the bare character pointer are left out, while the empty map stays as null.
    // Keys come out in order of the alphabet whatever order they were put in, and the line ends
    // with the break that separates messages.
    const Event event("T", "n",
                      make_data({{"text", "안녕\n\"x\""s},
                                 {"count", 3},
                                 {"flag", true},
                                 {"literal", static_cast<const char*>("no")},
                                 {"list", list},
                                 {"empty", make_data()},
                                 {"long", 1ull << 40}}));
    EXPECT_EQ(event.serialize(), R"({"data":{"count":3,"empty":null,"list":["a","b"],"long":1099511627776,)"
                                 R"("text":"안녕\n\"x\""},"name":"n","type":"T"})"
                                 "\n");

    // Two of the seven fields are dropped: the flag, and huge, which is 2^32 and one more than 32
    // bits can hold. The value 3000000000 is too big for an int and is kept as unsigned. The null
    // in the list is dropped too, which leaves two entries.
    const Map data =
        *eventOf("{'flag':true,'n':-5,'big':3000000000,'huge':4294967296,'x':2.0,'l':[1,null,'u'],'o':{}}").get_data();
    EXPECT_EQ(data.size(), 5u);
    EXPECT_EQ(field<int>(data, "n"), -5);
    EXPECT_EQ(field<unsigned>(data, "big"), 3000000000u);
    EXPECT_EQ(field<double>(data, "x"), 2);
    EXPECT_EQ(field<List_Ptr>(data, "l")->size(), 2u);
    EXPECT_TRUE(field<Map_Ptr>(data, "o")->empty());
}

TEST(ChatKernelTest, LinesAreRebuiltFromAnyPiecesAndABadOneCostsOnlyItself)
{
    // Spaces in front fill the line up to exactly 8192 bytes without changing its JSON. That still
    // fits, and one more byte, the line break, makes it too long. Of a line that is too long
    // everything up to the next break is thrown away, including a tail that comes in a later read.
    const std::string a = envelope("a"), b = envelope("b"), wide = std::string(8192 - a.size(), ' ') + a;
    const struct {
        const char* what;
        std::vector<std::string> messages;
        const char* heard;
    } cases[] = {
        {"two in one", {a + "\n" + b + "\n"}, "ab"},
        {"cut anywhere", {a + "\n" + b.substr(0, 9), b.substr(9, 5), b.substr(14) + "\n"}, "ab"},
        {"without a line break", {a, "\n\n", b}, "ab"},
        {"just fits", {wide.substr(0, 8000), wide.substr(8000)}, "a"},
        {"one byte too long", {wide.substr(0, 8000), wide.substr(8000) + "\n", b + "\n"}, "b"},
        {"the tail of a long one", {std::string(9000, 'x'), "xx\"}}\n" + b + "\n"}, "b"},
        {"no JSON", {"{\"data\":oops\n", b + "\n"}, "b"},
        {"of other kinds", {"[1]\n7\n{\"data\":[2],\"name\":{}}\n" + envelope("a", "'target_data':5,")}, "a"},
        {"too deep", {std::string(5000, '[') + "\n" + b}, "b"},
        {"for nobody", {envelope("a", "'receiver_path':'',"), envelope("a", "'receiver_path':'/none',"), b}, "b"},
    };
    std::string heard;
    // Envelopes without a receiver path arrive here. An empty path or an unknown one is something
    // else and reaches nobody.
    const auto receiver = newActor(kReceiver);
    for (const char* name : {"a", "b"})
        receiver->add_event_listener(name, [&](Event& event) { heard += event.get_name(); });
    for (const auto& [what, messages, expected] : cases) {
        // A new connection for each case, so that no half line is carried over into the next.
        Wire wire;
        for (const std::string& message : messages)
            wire.receive(message);
        // Reads what was heard and empties it for the next case.
        EXPECT_EQ(std::exchange(heard, ""), expected) << what;
        // Nothing may stay in the buffer, not even after a line that was thrown away or that came
        // without a break.
        EXPECT_EQ(wire.get_received_length(), 0u) << what;
    }
}

TEST(ChatProtocolTest, RequestsLeaveInTheirEnvelopes)
{
    // Both presenters write to the same wire, so the lines come in the order of the calls below,
    // and the table has to follow it.
    const auto wire = boost::make_shared<Wire>();
    Vesk_Client_Presenter game;
    plain::Client_Presenter generic;
    game.set_component(wire);
    generic.set_component(wire);
    // The empire id is too big for 32 bits and is sent as a text, which keeps all its digits. The
    // generic login after it sends nothing but the name, under the same event name but with
    // another type.
    game.login("u", "Ace@(Lv7)", 4294967296, "k", Country_Code::of_language(7), "31400");
    generic.login("Ace");
    game.add_room("t", "n");
    game.join_room(Object_Id("12"));
    game.user_chat("hello");
    game.chat_history(Object_Id("12"));
    game.leave_room();
    game.logout();

    const char* expected[][3] = {
        {"{'access_token':'k','country_code':'tw','empire_id':'4294967296','user_name':'Ace@(Lv7)','uuid':'u',"
         "'version':'31400'}",
         "req_login", "Vesk_Req_Login"},
        {"{'user_name':'Ace'}", "req_login", "Req_Login"},
        {"{'room_name':'n','room_type':'t'}", "req_add_room", "Req_Add_Room"},
        {"{'room_id':'12'}", "req_join_room", "Req_Join_Room"},
        {"{'message':'hello'}", "req_user_chat", "Req_User_Chat"},
        {"{'chat_count':3,'room_id':'12'}", "req_chat_history", "Req_Chat_History"},
        {"null", "req_leave_room", "Req_Leave_Room"},
        {"null", "req_logout", "Req_Logout"},
    };
    // Asserted, not just expected, since the loop below reads a line for each entry of the table.
    ASSERT_EQ(wire->written.size(), std::size(expected));
    // Each request is wrapped in a proxy event that names both paths. One without data sends null
    // there and not an empty object.
    for (size_t i = 0; const auto& [data, name, type] : expected)
        EXPECT_EQ(wire->written[i++],
                  asJson("{'data':{'receiver_path':'/sys/presenters/server_presenter','sender_path':'/sys',"
                         "'target_data':"s +
                         data + ",'target_name':'" + name + "','target_type':'" + type +
                         "'},'name':'proxy_event','type':'Proxy_Event'}\n"));
}

TEST(ChatProtocolTest, KindsAreExactAndEmpireIdsAreDecimalTexts)
{
    const auto idOf = [](const std::string& id) {
        return eventOf("{'user_empire_id':" + id + "}").as<Vesk_Notify_User_Chat>().get_empire_id();
    };
    EXPECT_EQ(idOf("'+42'"), 42u);
    // A minus sign is accepted and wraps round, so -1 becomes the largest value instead of an
    // error.
    EXPECT_EQ(idOf("'-1'"), ULLONG_MAX);
    // A bare number is refused, as are a sign without digits or with a second one, anything before
    // or after the digits, and 2^64, which is one too many for the type.
    for (const char* id : {"42", "''", "'-'", "'+-1'", "'4x'", "'4.0'", "' 4'", "'18446744073709551616'", "null"})
        EXPECT_THROW(idOf(id), std::bad_cast) << id;

    // The two fields treat a wrong kind differently: the count throws when it is read, the time
    // turns into 0. Although 3000000000 is a whole number, it is not an int and counts as wrong
    // too.
    for (const std::string wrong : {"1.5", "'2'", "3000000000", "true"}) {
        const auto reply =
            eventOf("{'users_count':" + wrong + ",'current_timestamp':" + wrong + "}").as<Vesk_Res_Join_Room>();
        EXPECT_THROW(reply.get_users_count(), std::bad_cast) << wrong;
        EXPECT_EQ(reply.get_current_timestamp(), 0) << wrong;
    }
}

TEST(ChatProtocolTest, TheModelsFollowRepliesAndNotices)
{
    const auto wire = boost::make_shared<Wire>();
    // Both presenters work on the same models, so each step below starts from the state that the
    // one before it left, whichever of them handled it.
    const auto auth = boost::make_shared<Auth>();
    const auto rooms = boost::make_shared<Rooms>();
    const auto users = boost::make_shared<Room_Users>();
    const auto requests = boost::make_shared<Vesk_Client_Presenter>();
    requests->set_component(wire);
    Vesk_Client_Listener_Presenter game;
    plain::Client_Listener_Presenter generic;
    game.set_component(auth, rooms, users, requests);
    generic.set_component(auth, rooms, users, requests);

    // "who in where: each room's id, number and users; the room's users"
    const auto state = [&] {
        std::string text = auth->user->get_name() + " in " + auth->user->get_room_id()->get_text() + ":";
        for (const auto& room : *rooms->get_rooms())
            text += " " + room->get_id().get_text() + std::to_string(room->get_num()) + "=" +
                    std::to_string(room->get_user_count());
        for (const auto& user : *users->get_users())
            text += " " + user->get_name();
        return text;
    };
    // Says that it has no users, so the counts seen below come from the steps and not from the
    // login.
    const auto room = [](const std::string& id) {
        return "{'id':'" + id + "','type':'empire1','name':'','user_count':0,'max_user_count':9}";
    };
    const auto who = [](const std::string& name, const std::string& more) {
        return "{'user_id':'" + name + "','user_name':'" + name + "'," + more + "}";
    };
    const std::string newRoom = "'room_type':'t','room_name':'n','room_max_user_count':5";
    // In order, since each step builds on the last. The generic login keeps the rooms before the
    // broken entry, while the game's takes all or none. Room numbers run on across logins, so a is
    // 1 at first and 2 later. A notice about another room changes its count but not the list of
    // users: Al leaving b takes b from 1 to 0 while he stays listed in a, and Bo leaving then must
    // not take it below 0. Signing out empties the rooms but leaves the user list as it was.
    const struct {
        Component& listener;
        const char* name;
        std::string data;
        const char* state;
    } steps[] = {
        {generic, "res_login", who("Me", "'rooms':[" + room("a") + ",7," + room("b") + "]"), "Me in : a1=0"},
        {game, "res_login", who("Me", "'rooms':[" + room("a") + ",7]"), "Me in :"},
        {game, "res_login", who("Me", "'rooms':[" + room("a") + "," + room("b") + "]"), "Me in : a2=0 b3=0"},
        {game, "res_join_room", who("Me", "'room_id':'a','notice':'','last_chats':[1]"), "Me in a: a2=1 b3=0 Me"},
        {game, "notify_join_room", who("Al", "'room_id':'a'"), "Me in a: a2=2 b3=0 Me Al"},
        {game, "notify_join_room", who("Bo", "'room_id':'b'"), "Me in a: a2=2 b3=1 Me Al"},
        {game, "notify_leave_room", who("Al", "'room_id':'b'"), "Me in a: a2=2 b3=0 Me Al"},
        {game, "notify_leave_room", who("Bo", "'room_id':'b'"), "Me in a: a2=2 b3=0 Me Al"},
        {game, "notify_leave_room", who("Al", "'room_id':'a'"), "Me in a: a2=1 b3=0 Me"},
        {game, "res_leave_room", who("Me", "'room_id':'a'"), "Me in : a2=0 b3=0"},
        {game, "notify_add_room", "{'room_id':'c'," + newRoom + "}", "Me in : a2=0 b3=0 c4=0"},
        {game, "res_add_room", "{'room_id':'d'," + newRoom + "}", "Me in : a2=0 b3=0 c4=0 d5=0"},
        {generic, "res_join_room", who("Me", "'room_id':'d'"), "Me in d: a2=0 b3=0 c4=0 d5=1 Me"},
        {game, "res_logout", who("Me", "'x':1"), " in : Me"},
    };
    // The data is turned into an event anew for each step, under the name the listener waits for.
    for (const auto& [listener, name, data, expected] : steps) {
        Event event = eventOf(data, name);
        listener.dispatch_event(event);
        EXPECT_EQ(state(), expected) << name;
    }
    // The user is still an object after signing out, one that says it is null, so its name can be
    // read without a check.
    EXPECT_TRUE(auth->user->is_null());
    // Of all the steps, the reply to adding a room is the one that sends something; the notice
    // about somebody else's new room does not.
    ASSERT_EQ(wire->written.size(), 1u); // the own new room is joined at once
    EXPECT_NE(wire->written[0].find(R"({"room_id":"d"},"target_name":"req_join_room")"), std::string::npos);
}
} // namespace
